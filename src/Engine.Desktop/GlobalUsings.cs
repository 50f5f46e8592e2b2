global using System.Numerics;
global using Pimm.Engine.Drawing;

// The window library has classes of the same names.
global using Camera = Pimm.Engine.Drawing.Camera;
global using Material = Pimm.Engine.Drawing.Material;
global using Mesh = Pimm.Engine.Drawing.Mesh;
global using Model = Pimm.Engine.Drawing.Model;
