try
{
    App.Start("Zelk", "Zelk Zu", args);
}
catch (PlatformException e)
{
    Log.Error(e.Message);
    return 1;
}
SceneContent.Register();
Game.Create();
SceneContent.ShowStart();
App.Run();
return 0;
