global using System.Numerics;
global using Pimm.Engine;
