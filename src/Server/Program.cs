Console.WriteLine("The game server");
