global using System.Numerics;
global using Brenko.Engine;
global using Brenko.Utility;
