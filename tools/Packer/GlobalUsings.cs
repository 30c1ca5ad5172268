global using System.Text.Json;
global using Brenko.Engine;
global using Brenko.Utility;
global using Composer.Charting;
global using Zelk.Chart;
global using Zelk.Framework;
global using Strings = Zelk.UI.Strings;
