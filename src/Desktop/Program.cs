using Dorvane.Desktop;

return Game.Run(Options.Read(args));
