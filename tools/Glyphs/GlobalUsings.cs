global using System.Numerics;
global using static System.MathF;
