// While the window opens.
StoredTypes.SearchAhead(typeof(App), typeof(Game), typeof(SceneContent));
try
{
    if (!App.Start("Zelk", "Zelk Zu", args)) return 0;
}
catch (PlatformException e)
{
    return App.Fail(e.Message);
}
// Subscribed before anything below registers or loads content, so that damage found while the
// first scene is being made already reaches the report.
ContentStore.FaultFound += DamagedFiles.Report;
try
{
    SceneContent.Register();
    Game.Create();
    SceneContent.ShowStart();
}
catch (Exception e)
{
    Log.Exception(e, "the start");
    return App.Fail(DamagedFiles.CannotStart);
}
return App.Run();
