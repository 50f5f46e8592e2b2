Console.WriteLine("Pimm");
