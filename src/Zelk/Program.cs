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
App.Run();
return 0;
