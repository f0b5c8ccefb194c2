// Draws the scene: into the window, or into a picture file when one is asked for.
//
// Without a window OpenGL is not touched until the first Shoot.
#pragma once
#include <memory>
#include <string>

namespace lumidor {

class Camera;
class Texture;

class Renderer {
public:
    // Opens the window, as large as the screen allows, and tells `Screen` its size. Throws when there is no
    // display.
    explicit Renderer(bool window);
    ~Renderer();

    // The share of the window's pixels in each direction that are really drawn: fewer are faster.
    float scale = 1;

    bool Frame();                         // draws and shows, unless nothing has changed: then false
    void Refresh();                       // the window has lost its picture: the next frame draws in any case
    bool Shoot(const std::string& file);  // draws into a PNG file; false, with a report, when it can't
    // Draws what one camera sees, also a disabled one, into the whole texture, on a transparent background.
    void Capture(const Camera& camera, Texture& into);

    // How many draw calls the last frame took: a normal screen needs few.
    int DrawCalls() const;

private:
    void Collect();
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace lumidor
