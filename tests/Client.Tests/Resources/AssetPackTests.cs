/*
 * Checks packs of files that take the place of built-in resources, and the container that packed
 * data comes in. Write puts a pack where the client looks for the ExtraRes set, BeginLoadRes opens
 * it, and later loads read from it. The container tests need no pack file: they run Publisher.Pack
 * and ResPackFile.Unpack in memory.
 */
using System.Text;
using Dorvane.Bake.Packs;
using Dorvane.Client.Resources;
using Dorvane.Client.Resources.Packs;

namespace Dorvane.Client.Tests.Resources;

public sealed class AssetPackTests : IDisposable
{
    private readonly TestClient m_Client = new();
    private readonly string m_Path;

    public AssetPackTests()
    {
        m_Client.Step();
        m_Path = RuntimeInfo.Instance.GetResPersistentPath(ResType.ExtraRes);
    }

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_pack_serves_all_its_set_also_while_a_newer_one_takes_its_place()
    {
        // Two files are called Hello, so the folder has to decide between them. The lookup below
        // leaves out the extension and differs in case.
        Write(("ExtraRes/UI/Hello.txt", "old"), ("ExtraRes/UI/Second.txt", "two"), ("ExtraRes/Hello.txt", "elsewhere"));
        Assert.True(ResManager.Instance.BeginLoadRes(ResType.ExtraRes, true));
        Write(("ExtraRes/UI/Hello.txt", "new"));
        // This succeeds with the newer pack in place, yet the set that is already open goes on
        // serving.
        Assert.True(ResManager.Instance.BeginLoadRes(ResType.ExtraRes, true));

        Assert.Equal("old", ResManager.Instance.LoadObject<TextAsset>("hello", "extrares/ui/", ResType.ExtraRes)!.Text);
        Assert.Equal(
            ["old", "two"],
            ResManager.Instance.LoadAllObject<TextAsset>("ExtraRes/UI/", ResType.ExtraRes).Select(text => text.Text)
        );
        // This window is among the built-in files, but the pack replaces all of them.
        Assert.Null(
            ResManager.Instance.LoadObject<Engine.Scene.Node>(
                "ConfirmMessageWnd",
                "ExtraRes/UI/Predab/",
                ResType.ExtraRes
            )
        );
    }

    [Fact]
    public void A_damaged_pack_stops_this_start_but_not_the_next()
    {
        Write(("ExtraRes/Hello.txt", "hello"));
        File.WriteAllBytes(m_Path, File.ReadAllBytes(m_Path)[..^1]);
        Assert.False(ResManager.Instance.BeginLoadRes(ResType.ExtraRes, true));
        // No new pack is written in between: the one that was cut short stops only the first
        // attempt.
        Assert.True(ResManager.Instance.BeginLoadRes(ResType.ExtraRes, true));

        // This pack claims that its list of files has 2 GB.
        File.WriteAllBytes(m_Path, [.. "DPK1"u8, 255, 255, 255, 127]);
        Assert.False(ResManager.Instance.BeginLoadRes(ResType.ExtraRes, true));
    }

    [Theory, InlineData(0), InlineData(1), InlineData(300), InlineData(9_000_000)]
    public void What_was_packed_comes_out_as_it_was(int size)
    {
        // Mixes random bytes with repetitions of earlier parts, long and short, near and far.
        var chance = new Random(size);
        var content = new byte[size];
        for (var at = 0; at < size;)
        {
            var part = content.AsSpan(at, Math.Min(chance.Next(1, 5000), size - at));
            // The first part is random, as nothing lies before it. A copy starts at index at -
            // part.Length or earlier, so its source ends before the part begins.
            if (chance.Next(3) == 0 || at < part.Length)
                chance.NextBytes(part);
            else
                content.AsSpan(chance.Next(at - part.Length + 1), part.Length).CopyTo(part);
            at += part.Length;
        }
        var unpacked = new MemoryStream();
        ResPackFile.Unpack(Publisher.Pack(content), unpacked);
        Assert.True(unpacked.ToArray().AsSpan().SequenceEqual(content));
    }

    [Fact]
    public void A_broken_container_is_refused_and_never_writes_more_than_it_declares()
    {
        // The numbers 0 to 1999 have 6890 digits and 1999 spaces between them, 8889 bytes in all,
        // which is the limit checked below.
        var packed = Publisher.Pack(Encoding.UTF8.GetBytes(string.Join(' ', Enumerable.Range(0, 2000))));
        (int At, byte Value)[] faults = [(0, 255), (8, 0x80), (9, 1), (7, 1), (8, 8)];
        foreach (var (at, value) in faults)
        {
            byte[] broken = [.. packed];
            broken[at] = value;
            Assert.Throws<InvalidDataException>(() => ResPackFile.Unpack(broken, Stream.Null));
        }
        Assert.Throws<InvalidDataException>(() => ResPackFile.Unpack(packed[..^20], Stream.Null));

        var chance = new Random(1);
        for (var i = 0; i < 300; i++)
        {
            byte[] broken = [.. packed];
            // The XOR value is at least 1, so the byte does change. Positions start at HeadSize,
            // which leaves the head whole.
            broken[chance.Next(ResPackFile.HeadSize, packed.Length)] ^= (byte)chance.Next(1, 256);
            var output = new MemoryStream();
            // Damage may be refused or go unnoticed: no exception counts as a pass, while one of
            // another type fails the test.
            Assert.IsType<InvalidDataException>(
                Record.Exception(() => ResPackFile.Unpack(broken, output)) ?? new InvalidDataException()
            );
            Assert.InRange(output.Length, 0, 8889);
        }
    }

    private void Write(params (string Path, string Text)[] files)
    {
        var fresh = m_Path + ".new";
        // The using statement covers only the Write call, so the pack is complete and closed
        // before it gets its final name.
        using (var pack = File.Create(fresh))
            AssetPack.Write(pack, files.Select(file => (file.Path, Encoding.UTF8.GetBytes(file.Text))));
        // Renames the new file: on Windows, an open pack can be replaced in this way, but not overwritten.
        if (File.Exists(m_Path))
            File.Replace(fresh, m_Path, null);
        else
            File.Move(fresh, m_Path);
    }
}
