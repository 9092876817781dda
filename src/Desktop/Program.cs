/*
 * Runs the game with the command line's options and returns its result as the exit code.
 */
using Dorvane.Desktop;

SystemMemory.ReturnEarly();
return Game.Run(Options.Read(args));
