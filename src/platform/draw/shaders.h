// The one program that the graphics system runs for everything.
//
// Each quad names its formula in the lowest 4 bits of `kind`; the next 4 hold the sheet of pictures that it
// reads (15: none), the 8 above them the slice of the depth that its solid lies in. What uv and detail hold:
//   Pictured  place on the sheet; left, top, right and lower edge of the picture there
//   Lettered  place in the font's picture of distances
//   Rounded   place from the centre; half width, half height, corner radius, height of the lower edge
//   Ringed    the same, with the width of the ring at last
//   Shaded    the same, with the reach of the shadow at last
//   Stroked   place along and across a line; its length, half width at both ends; 1: flat at the start,
//             2: at the end, 3: at both
//   Lit       place on the sheet; normal, shine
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
        float slice = float(kindIn >> 8 & 255u);
        gl_Position.z = gl_Position.w * (1.0 - (2.0 * slice + 1.0) / 64.0) + gl_Position.z / 64.0;
    } else {
        gl_Position.z = 0.0;
    }
    uv = uvIn;
    color = colorIn;
    detail = detailIn;
    under = underIn;
    kind = kindIn;
}
)";

inline constexpr const char* fragmentShader = R"(#version 300 es
precision highp float;
uniform sampler2D font;
uniform sampler2D sheet0, sheet1, sheet2, sheet3;
uniform vec3 fontScale;  // width, height, and how many pixels lie between a letter's outline and full black
in vec2 uv;
in vec4 color;
in vec4 detail;
flat in vec4 under;
flat in uint kind;
out vec4 painted;

vec4 Picture()
{
    uint unit = kind >> 4 & 15u;
    if (unit == 0u) return texture(sheet0, uv, -0.5);
    if (unit == 1u) return texture(sheet1, uv, -0.5);
    if (unit == 2u) return texture(sheet2, uv, -0.5);
    if (unit == 3u) return texture(sheet3, uv, -0.5);
    return vec4(1.0);
}

// Distance to the outline of a rectangle with round corners; below 0 inside.
float FromBox(vec2 at, vec2 halfSize, float radius)
{
    vec2 beyond = abs(at) - halfSize + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

vec4 Premultiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }

void main()
{
    uint formula = kind & 15u;
    if (formula == 0u) {
        // How far the pixel lies within the picture, in pixels of the screen.
        vec2 pixel = vec2(length(vec2(dFdx(uv.x), dFdy(uv.x))), length(vec2(dFdx(uv.y), dFdy(uv.y))));
        vec2 within = min(uv - detail.xy, detail.zw - uv) / max(pixel, 1e-7);
        painted = Picture() * Premultiplied(color) * clamp(min(within.x, within.y) + 0.5, 0.0, 1.0);
        return;
    }
    if (formula == 6u) {
        vec3 normal = normalize(detail.xyz);
        const vec3 light = vec3(-0.33, 0.58, -0.74);
        float bright = 0.7 + 0.4 * max(dot(normal, light), 0.0);
        float shine = pow(max(dot(normal, normalize(light + vec3(0.0, 0.0, -1.0))), 0.0), 40.0) * detail.w;
        vec4 base = Picture() * Premultiplied(color);
        painted = vec4(mix(base.rgb * bright, vec3(base.a), shine), base.a);
        return;
    }

    // The rest is covered by how far the pixel lies from an outline, in pixels of the screen.
    vec2 scaled = formula == 1u ? uv * fontScale.xy : uv;
    float pixel = max(length(vec2(dFdx(scaled.x), dFdy(scaled.x))), 1e-6);
    float away;
    vec4 paint = Premultiplied(color);
    if (formula == 1u) {
        away = (0.5 - texture(font, uv).r) * fontScale.z;
    } else if (formula == 2u) {
        away = FromBox(uv, detail.xy, detail.z);
        float lift = detail.w * 0.5;
        float whole = clamp(0.5 - away / pixel, 0.001, 1.0);
        float face = clamp(0.5 - FromBox(uv - vec2(0.0, lift), detail.xy - vec2(0.0, lift), detail.z) / pixel, 0.0, 1.0);
        paint = mix(Premultiplied(under), paint, min(face / whole, 1.0));
    } else if (formula == 3u) {
        float middle = detail.w * 0.5;
        away = abs(FromBox(uv, detail.xy, detail.z) + middle) - middle;
    } else if (formula == 4u) {
        float dark = smoothstep(detail.w, -detail.w, FromBox(uv, detail.xy, detail.z));
        painted = paint * dark * dark;
        return;
    } else {
        float along = clamp(uv.x, 0.0, detail.x);
        float halfWidth = mix(detail.y, detail.z, along / detail.x);
        away = length(vec2(uv.x - along, uv.y)) - halfWidth;
        if (mod(detail.w, 2.0) > 0.5) away = max(away, -uv.x);
        if (detail.w > 1.5) away = max(away, uv.x - detail.x);
    }
    painted = paint * clamp(0.5 - away / pixel, 0.0, 1.0);
}
)";

}  // namespace lumidor
