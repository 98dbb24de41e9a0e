Console.WriteLine("Ashen Bloom");
