#include "platform/draw/renderer.h"

#include "platform/base/report.h"

namespace lumidor {

struct Renderer::Impl {};

Renderer::Renderer(bool) : impl_(std::make_unique<Impl>()) {}
Renderer::~Renderer() = default;

void Renderer::Frame() {}

bool Renderer::Shoot(const std::string& file)
{
    WriteReport(ReportLevel::Error, "Pictures can't be drawn yet: " + file);
    return false;
}

}  // namespace lumidor
