System.Console.WriteLine("Purlpaws");
