// Constraints: they hold the position or rotation of an object in the world within limits.
#pragma once
#include <array>
#include <optional>

#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class LimitaPosizione : public Component {
public:
    enum class TipoUpdate { Frame, LateFrame, PhysicsStep, Nessuno };

    // For x, y and z. The lower limit wins over the upper one.
    std::array<std::optional<float>, 3> minimo, massimo;
    TipoUpdate tipoUpdate = TipoUpdate::LateFrame;
    bool isAttivo = true;

    void Limita();
    void OnFrame() override { LimitIn(TipoUpdate::Frame); }
    void OnLateFrame() override { LimitIn(TipoUpdate::LateFrame); }
    void OnPhysicsStep() override { LimitIn(TipoUpdate::PhysicsStep); }

private:
    void LimitIn(TipoUpdate step);
};

// Holds coordinates as they are at the start.
class ModificaAsse : public Component {
public:
    bool bloccaX = false, bloccaY = false, bloccaZ = false;

    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 position_;
};

// Holds the rotation as it is at the start.
class BloccaRotazione : public Component {
public:
    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 rotation_;
};

}  // namespace lumidor
