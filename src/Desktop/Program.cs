Console.WriteLine("Dorvane");
