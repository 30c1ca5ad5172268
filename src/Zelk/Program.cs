Console.WriteLine("Zelk Zu");
