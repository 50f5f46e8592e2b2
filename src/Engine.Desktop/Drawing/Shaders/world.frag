in vec4 surface;
#ifdef CORNERS
in vec3 sunlit;
in vec3 inMap;
#elif !defined(SUNNY)
in vec4 facing;
in vec3 position;
#endif
#ifdef RICH
in vec4 rich;
in vec3 local;
uniform sampler2D picture;
uniform vec2 pictureOffset;
#endif
uniform vec3 hazeColor;
out vec4 result;

#ifdef SHADOWS
uniform mat4 sunView;
uniform sampler2D shadowMap;
uniform float shadowBias;

// Are four neighbouring texels lit? In the order (0,1) (1,1) (1,0) (0,0) from the lower left one.
vec4 lit(vec2 lowerLeft, vec2 size, float depth) {
#ifdef GL_ARB_texture_gather
    return step(vec4(depth), textureGather(shadowMap, (lowerLeft + 1.0) / size));
#else
    ivec2 at = ivec2(lowerLeft);
    return step(vec4(depth), vec4(
        texelFetch(shadowMap, at + ivec2(0, 1), 0).r, texelFetch(shadowMap, at + ivec2(1, 1), 0).r,
        texelFetch(shadowMap, at + ivec2(1, 0), 0).r, texelFetch(shadowMap, at, 0).r));
#endif
}

#ifndef SOFT
// How much of the sun arrives: between four texels.
float sunArriving(vec3 place) {
    vec2 size = vec2(textureSize(shadowMap, 0));
    vec2 texel = place.xy * size - 0.5;
    vec2 part = fract(texel);
    vec4 four = lit(floor(texel), size, place.z - shadowBias);
    return mix(mix(four.w, four.z, part.x), mix(four.x, four.y, part.x), part.y);
}
#else
// Weights of four texels in a row for a place between the middle two: a smooth hill (cubic B-spline).
vec4 weights(float part) {
    vec2 near = vec2(1.0 - part, part);
    vec2 outer = near * near * near / 6.0;
    vec2 inner = 2.0 / 3.0 - near.yx * near.yx * (1.0 - near.yx * 0.5);
    return vec4(outer.x, inner, outer.y);
}

// How much of the sun arrives: 4 x 4 texels, weighted by their distance. So the border is one soft ramp, without
// steps, even with a small map.
float sunArriving(vec3 place) {
    vec2 size = vec2(textureSize(shadowMap, 0));
    vec2 texel = place.xy * size - 0.5;
    vec4 columns = weights(fract(texel.x));
    vec4 rows = weights(fract(texel.y));
    float depth = place.z - shadowBias;
    vec2 first = floor(texel) - 1.0;
    vec4 a = lit(first, size, depth);
    vec4 b = lit(first + vec2(2.0, 0.0), size, depth);
    vec4 c = lit(first + vec2(0.0, 2.0), size, depth);
    vec4 d = lit(first + 2.0, size, depth);
    return dot(columns, rows.x * vec4(a.wz, b.wz) + rows.y * vec4(a.xy, b.xy) + rows.z * vec4(c.wz, d.wz) + rows.w * vec4(c.xy, d.xy));
}
#endif
#endif

#ifdef RICH
// Crumbles in patches of about a tenth of a unit.
float crumb(vec3 place) {
    vec3 cell = floor(place * 9.0);
    return fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55);
}
#endif

void main() {
#if defined(SUNNY) && !defined(RICH)
    result = vec4(surface.rgb, 1.0);
#else
    vec3 color = surface.rgb;
    float alpha = 1.0;
    vec3 paint = vec3(1.0);
#ifdef RICH
    alpha = rich.z;
#ifdef PAINTED
    vec4 texel = texture(picture, rich.xy + pictureOffset);
    alpha *= texel.a;
    if (alpha < 0.004) discard;
    paint = texel.rgb / max(texel.a, 0.004);
#endif
#ifdef CRUMBLES
    if (rich.w > crumb(local)) discard;
#endif
#endif
    float arriving = 1.0;
#ifdef SUNNY
    color *= paint;
#elif defined(CORNERS)
#ifdef SHADOWS
    arriving = sunArriving(inMap);
#endif
    color = (color + sunlit * arriving) * paint;
#else
    color *= paint;
    vec3 n = normalize(facing.xyz);
#ifdef SHADOWS
    arriving = dot(n, sun) > 0.0 ? sunArriving((sunView * vec4(awayFromItsShadow(position, n), 1.0)).xyz * 0.5 + 0.5) : 1.0;
#endif
    color = mix(inShadow(color, n) + fromSun(color, n) * arriving, color, facing.w);
#endif
    result = vec4(mix(color, hazeColor, surface.a), alpha);
#endif
}
