/*
 * Runs the command line of the asset baker. The switch matches the arguments to one command and
 * returns the exit code: 0 when the command is done, 1 when a bake reports failure, and 2 when no
 * pattern fits. The plain bake alone uses the steps, whose entries are methods that list jobs for
 * an assets folder. Previews and sound commands work on the folder assets below the current
 * directory, while bake and publish take their folders as arguments.
 */
using Dorvane.Bake;
using Dorvane.Bake.Look;
using Dorvane.Bake.Packs;
using Dorvane.Bake.Paths;
using Dorvane.Bake.Sound;
using Dorvane.Bake.Tables;

// To add a new kind of asset, add its jobs here.
Step[] steps =
[
    PlainFiles.Jobs,
    Pictures.Jobs,
    Creatures.Jobs,
    Scenes.Jobs,
    Tiles.Jobs,
    GameTables.Jobs,
    Texts.Jobs,
    SeaPaths.Jobs,
];

switch (args)
{
    case ["strip", var id, var picture]:
        Previews.Strip("assets", id, picture);
        return 0;
    case ["sheet", var picture]:
        Previews.Sheet("assets", picture);
        return 0;
    case ["sheet", var picture, var start, var cell]:
        Previews.Sheet("assets", picture, start, int.Parse(cell));
        return 0;
    case ["paths", var picture]:
        SeaPaths.Show("assets", picture);
        return 0;
    // The slice may be empty: sounds without names passes an empty array.
    case ["sounds", .. var names]:
        Sounds.Bake("assets", names);
        return 0;
    case ["measure"]:
        var measured = Sounds.Measure("assets");
        Console.WriteLine(string.Join('\n', measured));
        return 0;
    case ["publish", var assets, var output, var package, var version]:
        Publisher.Publish(assets, output, package, version);
        return 0;
    // This pattern fits any two words, so it has to follow the named commands: sheet a.png must
    // reach its own case first.
    case [var assets, var output]:
        var hasSucceeded = new Baker(assets, output, Console.Out).Run(steps);
        return hasSucceeded ? 0 : 1;
    default:
        Console.Error.WriteLine(
            """
            Bake <assets> <output>           makes what the client loads; does only what has changed
            Bake publish <baked assets> <output> <package> <version>
                                             offers them to the clients of a package: a download server's folder
            Bake strip <creature> <png>      how it swims, taunts, attacks and dies, 8 frames each
            Bake sheet <png>                 all creatures with their names
            Bake sheet <png> Icons/ <pixels> the pictures whose names begin so, each in a cell of this width
            Bake paths <png>                 all ways that fish swim, and all figures
            Bake sounds [<file> ...]         renews the sound files among the assets
            Bake measure                     what each sound is for, its length, loudness and peak
            """
        );
        return 2;
}
