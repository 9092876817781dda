using Dorvane.Bench;

if (args is [var word] && StartBench.Shows.TryGetValue(word, out var show))
{
    show();
    return;
}

// dotnet run -c Release --project bench [parts of a name]
// Variants are compared in the same run, since times from different machines can't be compared.
(string Name, Func<string> Measure)[] measurements =
[
    ("command registry", CommandBench.Registry), // must stay first: it measures the first use of NetCmdMapping, which the others use, too
    ("catch command with 20 fish", CommandBench.Catch),
    ("card table with 300 widgets and 400 chips", ScreenBench.Table),
    ("room with 60 creatures and 100 bullets", RoomBench.Frame),
    ("skills among 100 fish", SkillBench.Strike),
    ("way into a room", RoomBench.Open),
    ("step of a table with 300 fish, 120 bullets and 500 coins", TableBench.Step),
    ("first frame", StartBench.FirstFrame),
    ("download of 64 MB", UpdateBench.Download),
    ("update of 64 MB", UpdateBench.Save),
];

#if DEBUG
Console.WriteLine("An unoptimised build: these figures mean nothing. Use -c Release.");
#endif

foreach (var (name, measure) in measurements)
{
    if (args.All(part => name.Contains(part, StringComparison.OrdinalIgnoreCase)))
        Console.WriteLine($"{name}: {measure()}");
}
