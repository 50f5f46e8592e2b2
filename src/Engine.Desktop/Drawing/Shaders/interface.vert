layout(location = 0) in vec2 vertexPosition;
layout(location = 1) in vec2 vertexTexel;
layout(location = 2) in vec4 vertexColor;

uniform vec2 scale; // from interface units to the picture's -1 to 1

out vec2 place;
out vec2 texel;
out vec4 color;

void main() {
    place = vertexPosition;
    texel = vertexTexel;
    color = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
    gl_Position = vec4(vertexPosition * scale, 0.0, 1.0);
}
