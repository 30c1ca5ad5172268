global using Brenko.Engine;
global using Zelk.Framework;
global using Zelk.Scenes;
global using Zelk.States;
