// Where things stand, how they are lit at each corner, and what their material does to their colours.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec3 vertexTexel; // z: how little the colour depends on the light

// One copy of the mesh.
layout(location = 4) in vec4 placeX;
layout(location = 5) in vec4 placeY;
layout(location = 6) in vec4 placeZ;
layout(location = 7) in vec4 tint;
layout(location = 8) in vec4 flash;
layout(location = 9) in vec4 effects; // grey, dissolved, unlit, width of the outline

uniform mat4 viewProjection;
uniform vec3 viewer;
uniform vec3 ahead;
uniform vec3 haze; // distance at which it begins, its growth, its most

out vec4 surface; // colour and glow
out vec4 facing;  // normal and haze
#if defined(SHADOWS) || defined(RICH)
out vec3 position;
#endif
#ifdef RICH
out vec4 rich;    // texel, alpha, dissolved
#endif

void main() {
    vec4 local = vec4(vertexPosition, 1.0);
    vec3 world = vec3(dot(placeX, local), dot(placeY, local), dot(placeZ, local));
    vec3 normal = normalize(vec3(dot(placeX.xyz, vertexNormal), dot(placeY.xyz, vertexNormal), dot(placeZ.xyz, vertexNormal)));
    world += normal * effects.w;

    vec3 color = vertexColor.rgb * tint.rgb;
    color = mix(color, vec3(dot(color, vec3(0.30, 0.59, 0.11))), effects.x);
    color = mix(color, flash.rgb, flash.a);
    float glow = max(max(vertexTexel.z, flash.a), effects.z);

    float distance = dot(world - viewer, ahead);
    facing = vec4(normal, clamp((distance - haze.x) * haze.y, 0.0, haze.z));
    surface = vec4(color, glow);
#ifdef CORNERS
    // The lowest setting lights the corners only: most faces are flat anyway.
    surface.rgb = mix(lighted(color, normal, 1.0), color, glow);
#endif
#if defined(SHADOWS) || defined(RICH)
    position = world;
#endif
#ifdef RICH
    rich = vec4(vertexTexel.xy, vertexColor.a * tint.a, effects.y);
#endif
    gl_Position = viewProjection * vec4(world, 1.0);
}
