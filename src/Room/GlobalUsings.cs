global using System.Numerics;
global using Pimm.Engine;
global using HEntity = Pimm.Core.Handle<Pimm.Room.Framework.IEntity>;
