// Shadows on level ground.
layout(location = 0) in vec2 vertexPlace; // x and z

uniform mat4 viewProjection;
uniform float height;
uniform vec3 viewer;
uniform vec3 ahead;
uniform vec3 haze; // distance at which it begins, its growth, its most

out float hazy;

void main() {
    vec3 world = vec3(vertexPlace.x, height, vertexPlace.y);
    hazy = clamp((dot(world - viewer, ahead) - haze.x) * haze.y, 0.0, haze.z);
    gl_Position = viewProjection * vec4(world, 1.0);
}
