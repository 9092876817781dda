namespace Dorvane.Desktop.Robot;

/// <summary>One line of a script.</summary>
/// <param name="Verb">The command.</param>
/// <param name="What">The command's arguments; empty if it has none.</param>
/// <param name="Place">File name and line number, for messages.</param>
internal readonly record struct Step(string Verb, string What, string Place)
{
    /// <summary>
    /// Reads the steps of a script. A line such as "include lobby" is replaced by the steps of "include/lobby.txt", in
    /// the script's folder.
    /// </summary>
    public static IEnumerable<Step> Read(string script) =>
        Read(script, Path.Combine(Path.GetDirectoryName(script)!, "include"), script);

    public override string ToString() => $"{Place} {Verb} {What}";

    private static IEnumerable<Step> Read(string file, string parts, string place)
    {
        if (!File.Exists(file))
            throw new MissingException($"{place}: there is no {file}.");

        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            // A comment begins with "#".
            var text = line.Split('#')[0].Trim();
            if (text.Length == 0)
                continue;

            var words = text.Split(' ', 2, StringSplitOptions.TrimEntries);
            var verb = words[0];
            var what = words.Length > 1 ? words[1] : "";
            var here = $"{Path.GetFileName(file)}:{number}";
            if (verb != "include")
            {
                yield return new(verb, what, here);
                continue;
            }

            var included = Path.Combine(parts, what + ".txt");
            foreach (var step in Read(included, parts, here))
                yield return step;
        }
    }
}
