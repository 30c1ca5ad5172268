global using System.Numerics;
global using Brenko.Engine;
