// The GLSL shaders: one for everything flat, one for solids.
//
// Each quad names its formula in the lowest 4 bits of `kind`. What uv and detail hold:
//   Pictured  place on the sheet; left, top, right and lower edge of the picture there
//   Lettered  place on the sheet
//   Rounded   place from the centre; half width, half height, corner radius, height of the lower edge
//   Ringed    the same, with the width of the ring at last
//   Shaded    the same, with the reach of the shadow at last
//   Stroked   place along and across a line; its length, half width at both ends; 1: flat at the start,
//             2: at the end, 3: at both
//   Lit       place on the sheet; normal, shine. Bit 4 of `kind` says that there is a picture, the bits
//             from 8 on hold the slice of the depth in which the solid lies.
//
// Without a graphics card every pixel pays for all formulas, so they share what they can.
#pragma once

namespace lumidor {

inline constexpr const char* vertexShader = R"(#version 300 es
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 uvIn;
layout(location = 2) in vec4 colorIn;
layout(location = 3) in vec4 detailIn;
layout(location = 4) in vec4 underIn;
layout(location = 5) in uint kindIn;
uniform mat4 projection;
out vec2 uv;
out vec4 color;
out vec4 detail;
flat out vec4 under;
flat out uint kind;

void main()
{
    gl_Position = projection * vec4(place, 1.0);
    // Flat shapes have no depth. Solids share it within one of 64 slices, later ones nearer.
    if ((kindIn & 15u) == 6u) {
        float slice = float(kindIn >> 8);
        gl_Position.z = gl_Position.w * (1.0 - (2.0 * slice + 1.0) / 64.0) + gl_Position.z / 64.0;
    } else {
        gl_Position.z = 0.0;
    }
    uv = uvIn;
    color = vec4(colorIn.rgb * colorIn.a, colorIn.a);
    detail = detailIn;
    under = vec4(underIn.rgb * underIn.a, underIn.a);
    kind = kindIn;
}
)";

inline constexpr const char* flatShader = R"(#version 300 es
precision highp float;
uniform sampler2D sheet;
uniform float sheetPixel;    // one pixel of it, as a share of its side
uniform float letterSpread;  // pixels between the values 0 and 1 of a letter's distances
in vec2 uv;
in vec4 color;
in vec4 detail;
flat in vec4 under;
flat in uint kind;
out vec4 painted;

// Distance to the outline of a rectangle with round corners; below 0 inside.
float FromBox(vec2 at, vec2 halfSize, float radius)
{
    vec2 beyond = abs(at) - halfSize + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

void main()
{
    vec4 texel = texture(sheet, uv * sheetPixel);
    vec2 across = vec2(dFdx(uv.x), dFdy(uv.x));
    float pixel = max(length(across), 1e-6);  // of the screen
    painted = color;
    float away;  // how far outside its outline the pixel lies
    if (kind == 0u) {
        vec2 within = min(uv - detail.xy, detail.zw - uv);
        float stretch = pixel / max(length(vec2(dFdx(uv.y), dFdy(uv.y))), 1e-6);
        away = -min(within.x, within.y * stretch);
        painted *= texel;
    } else if (kind == 1u) {
        away = (0.5 - texel.a) * letterSpread;
        pixel = min(pixel, letterSpread);  // a letter's distances reach no further
    } else if (kind == 5u) {
        vec2 at = vec2(uv.x, abs(uv.y));
        float narrowing = clamp((detail.y - detail.z) / detail.x, -0.95, 0.95);
        vec2 outwards = vec2(narrowing, sqrt(1.0 - narrowing * narrowing));  // from the straight edge
        float along = at.x * outwards.y - at.y * outwards.x;
        if (along < 0.0)
            away = length(at) - detail.y;
        else if (along > detail.x * outwards.y)
            away = length(at - vec2(detail.x, 0.0)) - detail.z;
        else
            away = dot(at, outwards) - detail.y;
        if (mod(detail.w, 2.0) > 0.5) away = max(away, -uv.x);
        if (detail.w > 1.5) away = max(away, uv.x - detail.x);
    } else {
        away = FromBox(uv, detail.xy, detail.z);
        if (kind == 2u) {
            vec2 lift = vec2(0.0, detail.w * 0.5);
            float whole = clamp(0.5 - away / pixel, 0.001, 1.0);
            float face = clamp(0.5 - FromBox(uv - lift, detail.xy - lift, detail.z) / pixel, 0.0, 1.0);
            painted = mix(under, painted, min(face / whole, 1.0));
        } else if (kind == 3u) {
            float middle = detail.w * 0.5;
            away = abs(away + middle) - middle;
        } else {
            float dark = smoothstep(detail.w, -detail.w, away);
            painted *= dark * dark;
            return;
        }
    }
    painted *= clamp(0.5 - away / pixel, 0.0, 1.0);
}
)";

inline constexpr const char* solidShader = R"(#version 300 es
precision highp float;
uniform sampler2D sheet;
uniform float sheetPixel;
in vec2 uv;
in vec4 color;
in vec4 detail;
flat in uint kind;
out vec4 painted;

void main()
{
    const vec3 light = vec3(-0.33, 0.58, -0.74);
    const vec3 shining = vec3(-0.176, 0.310, -0.934);  // halfway between the light and the player
    vec3 normal = normalize(detail.xyz);
    float bright = 0.7 + 0.4 * max(dot(normal, light), 0.0);
    float shine = pow(max(dot(normal, shining), 0.0), 40.0) * detail.w;
    vec4 base = color;
    if ((kind & 16u) != 0u) {
        vec4 texel = texture(sheet, uv * sheetPixel) * color.a;
        base = texel + color * (1.0 - texel.a / max(color.a, 1e-3));
    }
    painted = vec4(mix(base.rgb * bright, vec3(base.a), shine), base.a);
}
)";

}  // namespace lumidor
