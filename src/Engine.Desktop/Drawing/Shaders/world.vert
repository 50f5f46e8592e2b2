// Where things stand and what their material does to their colours.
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
layout(location = 9) in vec4 effects; // grey, dissolved, unlit + half of how far chains have run, width of the outline

uniform mat4 viewProjection;
uniform mat4 sunView;
uniform vec3 viewer;
uniform vec3 ahead;
uniform vec3 haze; // distance at which it begins, its growth, its most
uniform vec3 hazeColor;

// Fading things are drawn twice, and both must agree.
invariant gl_Position;

out vec4 surface;  // colour and haze
#ifdef CORNERS
out vec3 sunlit;   // what the sun adds
out vec3 inMap;    // place in the shadow map
#elif !defined(SUNNY)
out vec4 facing;   // normal and glow
out vec3 position;
#endif
#ifdef RICH
out vec4 rich;     // texel, alpha, dissolved
out vec3 local;
#endif

void main() {
    vec4 own = vec4(vertexPosition, 1.0);
    own.xy += vertexTexel.xy * (fract(effects.z) * 2.0);
    vec3 world = vec3(dot(placeX, own), dot(placeY, own), dot(placeZ, own));
    vec3 normal = normalize(vec3(dot(placeX.xyz, vertexNormal), dot(placeY.xyz, vertexNormal), dot(placeZ.xyz, vertexNormal)));
    world += normal * effects.w;

    vec3 color = vertexColor.rgb * tint.rgb;
    color = mix(color, vec3(dot(color, vec3(0.30, 0.59, 0.11))), effects.x);
    color = mix(color, flash.rgb, flash.a);
    float glow = max(max(vertexTexel.z, flash.a), floor(effects.z));

    surface = vec4(color, clamp((dot(world - viewer, ahead) - haze.x) * haze.y, 0.0, haze.z));
#ifdef SUNNY
    surface.rgb = mix(inShadow(color, normal) + fromSun(color, normal), color, glow);
#elif defined(CORNERS)
    // The lowest setting lights corners only: most faces are flat anyway.
    surface.rgb = mix(inShadow(color, normal), color, glow);
    sunlit = fromSun(color, normal) * (1.0 - glow);
    inMap = (sunView * vec4(awayFromItsShadow(world, normal), 1.0)).xyz * 0.5 + 0.5;
#else
    facing = vec4(normal, glow);
    position = world;
#endif
#if defined(SUNNY) && !defined(RICH)
    // Nothing else changes the colour, and there are more pixels than corners.
    surface = vec4(mix(surface.rgb, hazeColor, surface.a), 1.0);
#endif
#ifdef RICH
    rich = vec4(vertexTexel.xy, vertexColor.a * tint.a, effects.y);
    local = vertexPosition;
#endif
    gl_Position = viewProjection * vec4(world, 1.0);
}
