using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Microsoft.Data.Sqlite;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>What the hall remembers, whatever happens to it or to its file.</summary>
public sealed class BookTests : IDisposable
{
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("dorvane-book-");

    private string Book => Path.Combine(m_Folder.FullName, "book.db");

    public void Dispose() => m_Folder.Delete(recursive: true);

    /// <summary>What lies on the disk at some moment is what a killed hall leaves behind.</summary>
    [Fact]
    public void A_hall_killed_in_a_round_has_lost_a_second_of_gold_at_most_and_no_half_purchase()
    {
        using var hall = new TestHall(book: Book);
        hall.Hall.Rooms.Switches.EveryHitCatches = true;
        var nemo = hall.LogOn();
        nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        for (var shot = 0; shot < 20; shot++)
        {
            nemo.Send(CMD_BULLET, new NetCmdBullet { Degree = (short)(1000 * shot) });
            hall.Step(0.2f);
        }
        var (before, diamonds) = (nemo.Player.Role.dwGlobeNum, nemo.Player.Role.dwCurrencyNum);
        Assert.NotEqual(20_000u, before);
        nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        hall.Step(1.1f);
        Assert.Equal((before, diamonds), Killed());

        nemo.Ask<LC_Cmd_ChangeRoleRateValue>(CMD_CL_ChangeRoleRateValue, new CL_Cmd_ChangeRoleRateValue { RateIndex = 5 });
        Assert.Equal((nemo.Player.Role.dwGlobeNum, diamonds - 13), Killed());

        (uint Gold, uint Diamonds) Killed()
        {
            var copy = Path.Combine(m_Folder.CreateSubdirectory($"{Guid.NewGuid()}").FullName, "book.db");
            foreach (var part in (string[])["", "-wal"])
                File.Copy(Book + part, copy + part);
            using var later = new TestHall(book: copy);
            var role = later.LogOn().Player.Role;
            return (role.dwGlobeNum, role.dwCurrencyNum);
        }
    }

    [Theory, InlineData("text"), InlineData("hole"), InlineData("foreign"), InlineData("folder"), InlineData("[{"), InlineData("[null]"), InlineData("""[{"Name":null}]"""), InlineData("""[{"Name":"a","Name":"a"}]""")]
    public void A_book_that_cannot_be_read_is_put_aside_and_the_next_player_hears_of_it(string fault)
    {
        switch (fault)
        {
            case "text":
                File.WriteAllText(Book, "Dear diary, today I have caught a shark.");
                File.WriteAllText(Book + ".broken", "All years before.");
                break;
            case "hole":
                using (var first = new TestHall(book: Book))
                    for (var i = 0; i < 30; i++)
                        first.LogOn($"player_{i}");
                using (var file = File.OpenWrite(Book))
                {
                    file.Position = 5000;
                    file.Write(new byte[9000]);
                }
                break;
            case "foreign":
                Write("CREATE TABLE Recipes (Name TEXT)");
                break;
            case "folder":
                Directory.CreateDirectory(Path.Combine(Book, "inside"));
                break;
            default:
                File.WriteAllText(Path.Combine(m_Folder.FullName, "accounts.json"), fault);
                break;
        }

        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn();
            hall.Step(6);
            Assert.Contains("saved", nemo.Hear<LC_Cmd_SendMessage>().Message);
            nemo.Player.Give(Goods.Gold, 5);
            hall.Step(2);
            Assert.DoesNotContain(nemo.Heard, static cmd => cmd is LC_Cmd_SendMessage);
        }
        if (fault != "folder")
            Assert.Single(m_Folder.GetFiles("*.broken"));
        if (fault == "text")
            Assert.Equal("All years before.", File.ReadAllText(Book + ".broken"));
        using var later = new TestHall(book: Book);
        Assert.Equal(fault == "folder" ? 20_000u : 20_005u, later.LogOn().Player.Role.dwGlobeNum);
    }

    /// <summary>As if it lay on a disk that takes nothing: its journal can't be opened there.</summary>
    [Fact]
    public void A_book_that_can_only_be_read_still_knows_its_players()
    {
        using (var hall = new TestHall(book: Book))
            hall.LogOn().Player.Give(Goods.Gold, 5);
        Directory.CreateDirectory(Book + "-wal");
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn();
            hall.Step(6);
            Assert.Equal(20_005u, nemo.Player.Role.dwGlobeNum);
            Assert.Contains("can't be saved", nemo.Hear<LC_Cmd_SendMessage>().Message);
        }
        Assert.Equal(["book.db"], m_Folder.GetFiles().Select(static file => file.Name));
    }

    [Fact]
    public void The_players_of_an_older_hall_are_taken_over_once()
    {
        var old = Path.Combine(m_Folder.FullName, "accounts.json");
        File.WriteAllText(old, """
            [{ "Name": "captain_nemo", "Password": [0, 0, 0], "Phone": 13800138000, "FrozenUntil": 0, "Cannons": 14,
               "Role": { "dwUserID": 100002, "NickName": "Nemo", "wLevel": 9, "dwGlobeNum": 777, "RateValue": { "Value": "/wAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA=" }, "GameID": 100002 } }]
            """);
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn().Player;
            Assert.Equal((100_002u, "Nemo", 777u, 0xFF, 14u), (nemo.ID, nemo.Role.NickName, nemo.Role.dwGlobeNum, nemo.Role.RateValue.Value[0], nemo.Account.Cannons));
            hall.Do(() => nemo.Take(Goods.Gold, 700));
            Assert.NotEqual(nemo.ID, hall.LogOn("ned_land").Player.ID);
        }
        Assert.False(File.Exists(old));
        using var later = new TestHall(book: Book);
        Assert.Equal(77u, later.LogOn().Player.Role.dwGlobeNum);
    }

    /// <summary>The book calls records by their classes and parts by their properties, so a new name for one would lose what all players have of it.</summary>
    [Fact]
    public void Every_record_and_part_of_an_older_book_is_found_again()
    {
        var old = new List<(uint Owner, string Kind, string Text)>();
        using (var file = new SqliteConnection($"Data Source={Book};Pooling=False"))
        {
            file.Open();
            using var write = file.CreateCommand();
            write.CommandText = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Hall", "OlderBook.sql")) + "SELECT Owner, Kind, Text FROM Book";
            using var rows = write.ExecuteReader();
            while (rows.Read())
                old.Add(((uint)rows.GetInt64(0), rows.GetString(1), rows.GetString(2)));
        }
        var records = ((Type[])[typeof(Account), typeof(tagRoleInfo)]).SelectMany(static one => one.Assembly.GetTypes())
            .Where(static type => type is { IsClass: true, IsGenericTypeDefinition: false } && type.GetConstructor([]) is not null)
            .SelectMany(static type => (Type[])[type, typeof(Daily<>).MakeGenericType(type)])
            .ToLookup(RecordText.KindOf);

        using var book = new BookFile(Book);
        var find = typeof(BookFile).GetMethod(nameof(BookFile.Find))!;
        var lost = old.SelectMany(row =>
        {
            var record = records[row.Kind].FirstOrDefault() is { } type ? ((Row)find.MakeGenericMethod(type).Invoke(book, [row.Owner])!).Value : null;
            return Lost(JsonNode.Parse(row.Text), record is null ? null : JsonNode.Parse(RecordText.Write(record)), row.Kind);
        }).ToArray();
        Assert.True(lost.Length == 0, "Players have these in their books, so their names have to stay: " + string.Join(", ", lost));

        static IEnumerable<string> Lost(JsonNode? old, JsonNode? now, string path) => old switch
        {
            JsonObject parts when now is JsonObject => parts.SelectMany(part => Lost(part.Value, now[part.Key], $"{path}.{part.Key}")),
            JsonArray all when now is JsonArray list && list.Count == all.Count => all.SelectMany((one, i) => Lost(one, list[i], path)),
            _ => JsonNode.DeepEquals(old, now) ? [] : [path],
        };
    }

    /// <summary>A receipt used to stand there in full, and a card that was in play lay in no bag.</summary>
    [Fact]
    public void What_was_paid_in_an_older_hall_still_counts()
    {
        uint id;
        using (var hall = new TestHall(book: Book))
            id = hall.LogOn().Player.ID;
        Write($$"""
            INSERT OR REPLACE INTO Book VALUES ({{id}}, 'Payments.Orders', '{"All":[{"ID":1,"OfferID":8,"IsPaid":true,"Receipt":"old","IsSettled":true},{"ID":2,"OfferID":8}]}');
            INSERT OR REPLACE INTO Book VALUES ({{id}}, 'OceanSeat', '{"Multiple":2,"Cards":{"2":3} }');
            """);
        using var later = new TestHall(book: Book);
        var nemo = later.LogOn();
        Assert.Equal(["success", "fail"], new[] { 1, 2 }.Select(order =>
            WebData.Parse(later.Browse($"/api/googlepay/notify?userID={id}&orderID={order}&receipt=old")!)["result"].Text));
        nemo.Send(CMD_CL_PloomRoleJoinTable, new CM_Pkt_PloomRoleJoinTable());
        Assert.Equal((2, 1u), (nemo.Hear<MC_Pkt_PloomMultiple>().iMultiple, nemo.Player.Count(907)));
        for (var spin = 0; spin < 3; spin++)
            nemo.Send(CMD_CL_PloomSpin, new CM_Pkt_PloomSpin { iBetGoldEachLine = 100, byLineNum = 15 });
        Assert.Equal(0u, nemo.Player.Count(907));
    }

    /// <summary>Each would write over what players have won in the other.</summary>
    [Fact]
    public void Two_halls_never_keep_one_book()
    {
        using (var hall = new TestHall(book: Book))
        {
            hall.LogOn();
            Assert.Throws<IOException>(() => new TestHall(book: Book));
        }
        using var later = new TestHall(book: Book);
        Assert.NotNull(later.Hall.Accounts.Find("captain_nemo"));
    }

    [Fact]
    public void On_a_full_disk_the_game_goes_on_and_what_was_won_is_written_as_soon_as_there_is_room()
    {
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn();
            hall.Hall.HasFullDisk = true;
            for (var i = 0; i < 20; i++)
                hall.LogOn($"player_{i}");
            hall.Do(() => nemo.Player.Give(Goods.Gold, 5));
            Assert.Equal(5, nemo.Hear<LC_Cmd_ChangeRoleGlobe>().dwGlobeNum);
            hall.Step(10);
            Assert.Contains("disk is full", nemo.Hear<LC_Cmd_SendMessage>().Message);
            Assert.Single(hall.Host.Lines);

            hall.Hall.HasFullDisk = false;
            hall.Do(() => nemo.Player.Give(Goods.Gold, 5));
        }
        using var later = new TestHall(book: Book);
        Assert.Equal(20_010u, later.LogOn().Player.Role.dwGlobeNum);
        Assert.NotNull(later.Hall.Accounts.Find("player_19"));
    }

    private void Write(string sql)
    {
        using var book = new SqliteConnection($"Data Source={Book};Pooling=False");
        book.Open();
        using var command = book.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
