global using System.Numerics;
global using Brenko.Engine;
global using Brenko.Utility;
global using Zelk.Chart;
global using Zelk.Framework;
global using Zelk.Gameplay;
global using Zelk.Rendering;
global using Xunit;
