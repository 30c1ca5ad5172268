global using System.Numerics;
global using Brenko.Engine;
global using Brenko.Utility;
global using Zelk.Backgrounds;
global using Zelk.Chart;
global using Zelk.Framework;
global using Zelk.Rendering;
global using Zelk.UI;
