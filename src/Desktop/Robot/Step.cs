namespace Dorvane.Desktop.Robot;

/// <summary>One line of a script: what to do, with what, and where it stands.</summary>
internal readonly record struct Step(string Verb, string What, string Place)
{
    /// <summary>A script's steps. "include lobby" stands for those of "include/lobby.txt" beside it.</summary>
    public static IEnumerable<Step> Read(string script) => Read(script, Path.Combine(Path.GetDirectoryName(script)!, "include"), script);

    public override string ToString() => $"{Place} {Verb} {What}";

    private static IEnumerable<Step> Read(string file, string parts, string place)
    {
        if (!File.Exists(file))
            throw new MissingException($"{place}: there is no {file}.");
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            var text = line.Split('#')[0].Trim();
            if (text.Length == 0)
                continue;
            var (verb, what) = text.IndexOf(' ') is var at and > 0 ? (text[..at], text[at..].Trim()) : (text, "");
            var here = $"{Path.GetFileName(file)}:{number}";
            if (verb != "include")
                yield return new(verb, what, here);
            else
                foreach (var step in Read(Path.Combine(parts, what + ".txt"), parts, here))
                    yield return step;
        }
    }
}
