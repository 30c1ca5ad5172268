const string Damaged = "Zelk Zu cannot start, because files of the game are missing or damaged. Please get the game anew.";
try
{
    App.Start("Zelk", "Zelk Zu", args);
}
catch (PlatformException e)
{
    return App.Fail(e.Message);
}
// Until the menus are there, the game needs all that it asks for. Later on a damaged file costs only itself.
ContentStore.FaultFound += static fault =>
{
    if (!GameStateManager.AllScenesLoadedAndActivated) App.QuitBecause($"{Damaged}\n\n{fault.Split('\n')[0]}");
};
try
{
    SceneContent.Register();
    Game.Create();
    SceneContent.ShowStart();
}
catch (Exception e)
{
    Log.Exception(e, "the start");
    return App.Fail(Damaged);
}
return App.Run();
