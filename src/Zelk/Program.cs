App.Start("Zelk", "Zelk Zu", args);
App.Run();
