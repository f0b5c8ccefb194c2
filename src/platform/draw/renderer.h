// Draws the scene: into the window, or into a picture file when one is asked for.
//
// Without a window nothing of the graphics system is touched until the first Shoot.
#pragma once
#include <memory>
#include <string>

namespace lumidor {

class Renderer {
public:
    explicit Renderer(bool window);
    ~Renderer();

    void Frame();                         // draws and shows
    bool Shoot(const std::string& file);  // draws into a PNG file

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace lumidor
