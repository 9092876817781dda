/*
 * Checks that baking repeats only the work that is needed, reports errors by file and leaves
 * sources alone. Each test writes small assets into a temporary folder and runs a Baker with one
 * job per file; the jobs note in m_Ran what was really baked. A new Baker is made for each run, so
 * what it knows of earlier runs has to come from the folders.
 */
using Dorvane.Bake;

namespace Dorvane.Client.Tests.Look;

public sealed class BakerTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("bake").FullName;
    private readonly StringWriter m_Report = new();
    private readonly List<string> m_Ran = [];

    private string Assets => Path.Combine(m_Folder, "assets");

    private string Output => Path.Combine(m_Folder, "output");

    public BakerTests() => Directory.CreateDirectory(Assets);

    public void Dispose() => Directory.Delete(m_Folder, recursive: true);

    [Fact]
    public void Only_what_changed_or_got_lost_is_baked_again_and_what_has_no_source_any_more_goes()
    {
        Write("a", "1");
        Write("b", "2");
        Assert.Equal(["a", "b"], Baked());

        Write("a", "3");
        // Only the time of "b" changes, not its content, so it must not be baked again.
        File.SetLastWriteTimeUtc(Path.Combine(Assets, "b"), DateTime.UnixEpoch);
        Assert.Equal(["a"], Baked());
        Assert.Equal("3", File.ReadAllText(Path.Combine(Output, "a.baked")));

        File.Delete(Path.Combine(Output, "b.baked"));
        Assert.Equal(["b"], Baked());

        File.Delete(Path.Combine(Assets, "a"));
        // Nothing is left to do for "a", but this run also has to remove a.baked.
        Assert.Empty(Baked());
        Assert.Equal(["b.baked"], Files());
    }

    [Fact]
    public void An_error_names_its_file_and_costs_no_other_result()
    {
        Write("a", "1");
        Write("b", "2");
        Baked();

        Write("b", "bad");
        Assert.False(Bake());
        Assert.Contains(Path.Combine(Assets, "b") + ": cannot be read", m_Report.ToString());
        // b.baked is still there from the first run, although its job has now failed.
        Assert.Equal(["a.baked", "b.baked"], Files());

        // The source is the same as before the failure, but is baked again: the failed attempt may have damaged the
        // output.
        Write("b", "2");
        Assert.Equal(["b"], Baked());
    }

    [Fact]
    public void A_plain_file_that_becomes_a_baked_one_keeps_its_source()
    {
        Write("a", "1");
        Assert.True(new Baker(Assets, Output, m_Report).Run(PlainFiles.Jobs));
        // The job writes an output with the same name as the asset. The result must replace the
        // plain file in the output folder without reaching the source.
        Assert.True(new Baker(Assets, Output, m_Report).Run(_ => [new("a", [], output => output.Write("a", "new"u8))]));

        Assert.Equal("new", File.ReadAllText(Path.Combine(Output, "a")));
        Assert.Equal("1", File.ReadAllText(Path.Combine(Assets, "a")));
    }

    private void Write(string name, string content) => File.WriteAllText(Path.Combine(Assets, name), content);

    private string[] Files() => [.. Directory.GetFiles(Output).Select(file => Path.GetFileName(file)).Order()];

    /// <summary>
    /// Requires a successful run, so tests of failures call Bake instead. The names are sorted
    /// because the jobs may finish in any order.
    /// </summary>
    private string[] Baked()
    {
        m_Ran.Clear();
        Assert.True(Bake());
        return [.. m_Ran.Order()];
    }

    private bool Bake() =>
        new Baker(Assets, Output, m_Report).Run(assets =>
            Directory
                .GetFiles(assets)
                .Select(file => new Job(Path.GetFileName(file), [file], output =>
                {
                    var content = File.ReadAllBytes(file);
                    // Throws before the name is noted, so a failed job does not count as baked.
                    // The exception's text is what the report shows after the file's path.
                    if (content.AsSpan().SequenceEqual("bad"u8))
                        throw new InvalidDataException("cannot be read");
                    // Jobs may run at the same time, and List is not made for concurrent writes.
                    lock (m_Ran)
                        m_Ran.Add(Path.GetFileName(file));
                    output.Write(Path.GetFileName(file) + ".baked", content);
                }))
        );
}
