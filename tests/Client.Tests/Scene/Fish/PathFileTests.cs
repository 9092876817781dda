/*
 * Checks the binary layout of the fish path file against bytes put together by hand in Bytes, then
 * writes the file back and compares. Bytes gives neighbouring fields different values where it
 * can, so that a swapped or shifted field shows up in the assertions. The last test feeds cut or
 * corrupted bytes to PathManager through a running client and waits for it to report the failure.
 * A change to the record layout has to be made in Bytes and in the offset used by that test.
 */
using System.Numerics;
using System.Text;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests;

public class PathFileTests
{
    /// <summary>
    /// Read returns true if the file closes with this number, and false if another one stands
    /// there.
    /// </summary>
    private const uint End = 0x2BA7EBA3;

    // The code for reading and writing is the same, so only bytes written by hand can reveal a wrong layout.
    [Fact]
    public void All_records_are_where_the_servers_expect_them()
    {
        var file = new FishPathFile();

        Assert.True(file.Read(Reader(Bytes(End))));

        var path = file.GetPath(0, bInverse: true)!;
        // Matrix4x4 keeps the translation in its fourth row, but the bytes hold it in the fourth
        // column, so reading has to transpose the matrix.
        Assert.Equal(new(7, 8, 9), path.WorldMatrix.Translation);
        Assert.Equal(new(PathEventType.EVENT_STAY, 1500), path.GetNode(0));
        Assert.Equal(new(2, 20, 200), path.GetPos(0));
        Assert.Equal((100, 90), (path.MaxDistance, path.SampleMaxDistance));
        // The group stores its normal paths first, 3 and 4, and then the inverted ones, 5 and 6.
        Assert.Equal([3f, 4], file.GetPathGroup(0, bInverse: false)!.Select(one => one.GetPos(0).X));
        Assert.Equal([5f, 6], file.GetPathGroup(0, bInverse: true)!.Select(one => one.GetPos(0).X));
        Assert.Equal(new(30, 20, 10), file.GetFishData(0)!.Size);
        Assert.Equal([0.5f, 1, 1.5f, 2], file.GetFishData(0)!.ClipLength);
        Assert.Equal(
            new()
            {
                PathGroupIndex = 0,
                Speed = 1.5f,
                FishIndex = 4,
                FishScaling = 2,
                ActionSpeed = 0.5f,
                ActionUnite = true,
            },
            file.GetFishGroup(0)!.PathGroupData
        );

        var layout = file.GetFishGroup(1)!;
        Assert.Equal((new Vector3(50, 0, 0), 3), (layout.FrontPosition, layout.PathList.Single()));
        var school = layout.GroupDataArray.Single();
        Assert.Equal(5, school.FishIndex);
        Assert.Equal(1.25f, school.FishScaling);
        Assert.Equal(2.5f, school.Speed);
        Assert.Equal(0.75f, school.ActionSpeed);
        Assert.False(school.ActionUnite);
        Assert.Equal([new(1, 2, 3), new(4, 5, 6)], school.PosList);
        Assert.Equal(
            [11f, 12, 13],
            new[] { file.BoLang!, file.DouDongPath!, file.LongJuanFeng.Single() }.Select(one => one.GetPos(0).X)
        );
        // The bytes place this path at (7, 8, 9) like the others, but reading moves it to the
        // origin.
        Assert.Equal(Vector3.Zero, file.BoLang!.WorldMatrix.Translation);
    }

    [Fact]
    public void What_is_written_is_read_again()
    {
        var bytes = Bytes(End);
        var file = new FishPathFile();
        file.Read(Reader(bytes));
        // Reading does not keep the stored position of such paths, so it is set again here.
        // Otherwise the written matrices would differ from the bytes.
        foreach (var path in (PathLinearInterpolator[])[file.BoLang!, file.DouDongPath!, .. file.LongJuanFeng])
            path.SetWorldPosition(new(7, 8, 9));

        var copy = new MemoryStream();
        file.Write(new(copy));

        Assert.Equal(bytes, copy.ToArray());
    }

    [Fact]
    public void A_wrong_end_spoils_nothing()
    {
        var file = new FishPathFile();

        // The end is checked after the records have been read, so Read returns false but what it
        // has read stays in the lists.
        Assert.False(file.Read(Reader(Bytes(1))));
        Assert.Equal((1, 1, 2), (file.Paths.Count, file.PathGroups.Count, file.Groups.Count));
    }

    /// <summary>A room that waits for its paths has to be told that loading them has failed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(11)]
    [InlineData(700)]
    [InlineData(-1)] // a path that claims to have two billion samples
    public void A_damaged_file_is_told_and_ends_no_process(int length)
    {
        // Length 0 is an empty file, and 11 ends one byte before the 12-byte header does. A path
        // takes 168 bytes, so Path(5) begins at 12 + 2 * 168 + 2 + 2 * 168 = 686, and 700 cuts it
        // after 14 bytes.
        var bytes = Bytes(End);
        // The offset skips the header (12), the matrix (64), four floats (16), two distances (4 +
        // 4) and a flag (1). Byte 101 is where the sample count of the first path starts.
        if (length < 0)
            BitConverter.TryWriteBytes(bytes.AsSpan(12 + 64 + 16 + 4 + 4 + 1), int.MaxValue);
        using var client = new RunningClient(new HeadlessHost
        {
            Assets = new MoreAssets(
                new FolderAssets(null),
                new() { ["PathRes/NewFishData.bytes"] = length < 0 ? bytes : bytes[..length] }
            ),
        });

        // Init returns true even for a damaged file, because loading goes on after it returns. The
        // failure shows later in HasFailed, hence the wait.
        Assert.True(PathManager.Instance.Init());

        Assert.True(SpinWait.SpinUntil(() => PathManager.Instance.HasFailed, TimeSpan.FromSeconds(20)));
        Assert.False(PathManager.Instance.IsInitOK);
    }

    private static BinaryReader Reader(byte[] bytes) => new(new MemoryStream(bytes));

    private static byte[] Bytes(uint end)
    {
        var stream = new MemoryStream();
        var to = new BinaryWriter(stream, Encoding.ASCII);
        to.Write(0xAABBCCDD);
        foreach (var count in (ushort[])[1, 1, 2, 1]) // paths, path groups, layouts, fish
            to.Write(count);
        // A path is stored as a pair, first the normal one and then the inverted one.
        Path(1);
        Path(2);
        to.Write((short)2);
        for (var i = 3; i <= 6; i++)
            Path(i);

        Floats(30, 20, 10, 0, 0, 0, 1, 0.5f, 1, 1.5f, 2);

        // The flag selects the kind of layout: true is followed by data for a path group, false by
        // a front position, a path list and schools.
        to.Write(true);
        to.Write((ushort)0);
        Floats(1.5f);
        to.Write((byte)4);
        Floats(2, 0.5f);
        to.Write(true);
        to.Write(0);

        to.Write(false);
        Floats(50, 0, 0);
        foreach (var number in (ushort[])[1, 3, 1]) // one path, number 3; one sub-group
            to.Write(number);
        to.Write((byte)5);
        // This is the number of positions, which follow as 2 x 3 floats after the other fields of
        // the school.
        to.Write((ushort)2);
        Floats(1.25f, 2.5f, 0.75f);
        to.Write(false);
        Floats(1, 2, 3, 4, 5, 6);

        Path(11);
        Path(12);
        to.Write((short)1);
        Path(13);
        to.Write(end);
        return stream.ToArray();

        void Floats(params float[] values)
        {
            foreach (var value in values)
                to.Write(value);
        }

        // The first sample lies at (x, 10x, 100x), so the X of GetPos(0) tells which path was
        // read. The second sample differs by 1 in X.
        void Path(int x)
        {
            Floats(1, 0, 0, 7, 0, 1, 0, 8, 0, 0, 1, 9, 0, 0, 0, 1); // row by row, with the position in the last column
            Floats(0, 0, 0, 1, 100, 90);
            to.Write(true);
            to.Write(2); // samples
            to.Write(1); // nodes, which come first
            to.Write((byte)1);
            to.Write((ushort)1500);
            for (var i = 0; i < 2; i++)
            {
                Floats(x + i, 10 * x, 100 * x, 0, 0, 0, 1, 1);
                to.Write((short)0);
            }
        }
    }
}
