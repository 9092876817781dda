/*
 * Starts whole halls on a database in a temporary folder, closes them, damages or replaces files
 * in between, and checks what the next hall still knows. Most tests follow that path: a TestHall
 * is disposed so that it lets go of the book, the files are changed directly, and a later TestHall
 * opens the same path and logs the player on again. Two tests work on names instead and use the
 * rows of OlderBook.sql: one reads them back through BookFile, the other searches the compiled
 * hall for record types that the rows lack. The folder is the only state that the helpers share.
 */
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Microsoft.Data.Sqlite;
using Mono.Cecil;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests that the hall keeps its data, whatever happens to the hall or to its database.</summary>
public sealed class BookTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each row of a theory also
    /// starts with an empty folder.
    /// </summary>
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("dorvane-book-");

    /// <summary>
    /// Nothing exists at this path until a hall or a test creates it. While a hall runs, SQLite
    /// keeps its journal beside it under the same name plus "-wal".
    /// </summary>
    private string Book => Path.Combine(m_Folder.FullName, "book.db");

    public void Dispose() => m_Folder.Delete(recursive: true);

    /// <summary>
    /// The test copies the database's files while the hall is running: that is what a killed hall leaves behind.
    /// </summary>
    [Fact]
    public void A_hall_killed_in_a_round_has_lost_a_second_of_gold_at_most_and_no_half_purchase()
    {
        using var hall = new TestHall(book: Book);
        hall.Hall.Rooms.Switches.EveryHitCatches = true;
        var nemo = hall.LogOn();
        nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        // The 20 shots are 0.2 seconds apart, so they take four seconds of the hall's time. The
        // largest angle is 19,000, which still fits into a short.
        for (var shot = 0; shot < 20; shot++)
        {
            nemo.Send(CMD_BULLET, new NetCmdBullet { Degree = (short)(1000 * shot) });
            hall.Step(0.2f);
        }
        var before = nemo.Player.Role.dwGlobeNum;
        var diamonds = nemo.Player.Role.dwCurrencyNum;
        // A new player has 20,000 gold. If that were unchanged, the comparison below would also
        // pass for a hall that saved nothing.
        Assert.NotEqual(20_000u, before);
        nemo.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        // Gold may reach the database up to a second late, so the step goes just beyond one second
        // before the files are copied.
        hall.Step(1.1f);
        Assert.Equal((before, diamonds), Killed());

        // No step follows this purchase: it has to be in the files as soon as the answer has come.
        // Gold and diamonds are compared together, so a purchase that was saved by half, such as
        // 13 diamonds gone without the matching gold, would show.
        nemo.Ask<LC_Cmd_ChangeRoleRateValue>(
            CMD_CL_ChangeRoleRateValue,
            new CL_Cmd_ChangeRoleRateValue { RateIndex = 5 }
        );
        Assert.Equal((nemo.Player.Role.dwGlobeNum, diamonds - 13), Killed());

        (uint Gold, uint Diamonds) Killed()
        {
            // Each call gets a folder of its own, so the second copy doesn't collide with the
            // first. All of them lie in the test's folder and are deleted with it.
            var copy = Path.Combine(m_Folder.CreateSubdirectory($"{Guid.NewGuid()}").FullName, "book.db");
            // Changes that SQLite has committed may still stand in the journal only, so the main
            // file alone would be missing the latest ones. File.Copy throws if the journal doesn't
            // exist.
            foreach (var part in (string[])["", "-wal"])
                File.Copy(Book + part, copy + part);
            using var later = new TestHall(book: copy);
            var role = later.LogOn().Player.Role;
            return (role.dwGlobeNum, role.dwCurrencyNum);
        }
    }

    /// <summary>
    /// The first five names stand for something wrong in the database's place. The other four are
    /// contents of an older accounts.json: one that breaks off, one with an empty entry, one
    /// without a name and one with the same name twice. The last three are well-formed JSON, so
    /// parsing alone doesn't reveal them.
    /// </summary>
    [Theory]
    [InlineData("text")]
    [InlineData("hole")]
    [InlineData("foreign")]
    [InlineData("folder")]
    [InlineData("nowhere")]
    [InlineData("[{")]
    [InlineData("[null]")]
    [InlineData("""[{"Name":null}]""")]
    [InlineData("""[{"Name":"a","Name":"a"}]""")]
    public void A_book_that_cannot_be_read_is_put_aside_and_the_next_player_hears_of_it(string fault)
    {
        // For "nowhere", the database's folder is a file, so nothing can be created in it.
        var place = fault == "nowhere" ? Path.Combine(Book, "book.db") : Book;
        switch (fault)
        {
            case "text":
                File.WriteAllText(Book, "Dear diary, today I have caught a shark.");
                // The usual name for a file put aside is taken already. Its content has to
                // survive, and since the count below stays at 1, the diary must get a name with
                // another ending.
                File.WriteAllText(Book + ".broken", "All years before.");
                break;
            case "hole":
                // Thirty players make the table larger before zeros are written over bytes 5,000
                // to 13,999. SQLite's header in the first 100 bytes stays whole, so the file still
                // looks like a database when it is opened.
                using (var first = new TestHall(book: Book))
                    for (var i = 0; i < 30; i++)
                        first.LogOn($"player_{i}");
                // OpenWrite doesn't shorten the file, so what lies around the hole is kept.
                using (var file = File.OpenWrite(Book))
                {
                    file.Position = 5000;
                    file.Write(new byte[9000]);
                }
                break;
            case "foreign":
                // This is a sound SQLite database, but one without the Book table, so only its
                // content shows that it isn't a book.
                Write("CREATE TABLE Recipes (Name TEXT)");
                break;
            case "folder":
                Directory.CreateDirectory(Path.Combine(Book, "inside"));
                break;
            case "nowhere":
                File.WriteAllText(Book, "");
                break;
            default:
                // There is no database in this case. The hall finds only the older file and has to
                // begin a new book.
                File.WriteAllText(Path.Combine(m_Folder.FullName, "accounts.json"), fault);
                break;
        }

        using (var hall = new TestHall(book: place))
        {
            var nemo = hall.LogOn();
            hall.Step(6);
            Assert.Contains("saved", nemo.Hear<LC_Cmd_SendMessage>().Message);
            nemo.Player.Give(Goods.Gold, 5);
            hall.Step(2);
            // This holds only if Hear has taken the first message out of Heard and the two seconds
            // since then have brought no second one: the player is told once.
            Assert.DoesNotContain(nemo.Heard, static cmd => cmd is LC_Cmd_SendMessage);
        }
        // GetFileSystemInfos also counts folders, which the "folder" case needs. For "nowhere",
        // the count is 0 because nothing can be put aside below a file.
        Assert.Equal(fault == "nowhere" ? 0 : 1, m_Folder.GetFileSystemInfos("*.broken").Length);
        if (fault == "text")
            Assert.Equal("All years before.", File.ReadAllText(Book + ".broken"));
        using var later = new TestHall(book: place);
        // 20,000 + 5 shows that the new database really keeps what is won after the fault. For
        // "nowhere" there was no place to save, so the player starts with 20,000 again.
        Assert.Equal(fault == "nowhere" ? 20_000u : 20_005u, later.LogOn().Player.Role.dwGlobeNum);
    }

    /// <summary>
    /// Simulates a read-only disk: a folder in the place of the journal keeps the database from being opened for
    /// writing.
    /// </summary>
    [Fact]
    public void A_book_that_can_only_be_read_still_knows_its_players()
    {
        using (var hall = new TestHall(book: Book))
            hall.LogOn().Player.Give(Goods.Gold, 5);
        // CreateDirectory throws if a file has this name, so the closed hall must have left no
        // journal behind.
        Directory.CreateDirectory(Book + "-wal");
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn();
            hall.Step(6);
            Assert.Equal(20_005u, nemo.Player.Role.dwGlobeNum);
            Assert.Contains("can't be saved", nemo.Hear<LC_Cmd_SendMessage>().Message);
        }
        // GetFiles leaves out the folder made above. A book that is sound but can't be written
        // must not be put aside or replaced, so no other file may appear.
        Assert.Equal(["book.db"], m_Folder.GetFiles().Select(static file => file.Name));
    }

    /// <summary>
    /// Files that are restored from a backup or a disc are often read-only. If the database stayed so, nothing that its
    /// owner wins would be saved.
    /// </summary>
    [Fact]
    public void A_locked_book_of_the_players_own_is_written_again()
    {
        using (var hall = new TestHall(book: Book))
            hall.LogOn();
        var file = new FileInfo(Book) { IsReadOnly = true };
        using (var hall = new TestHall(book: Book))
            hall.LogOn().Player.Give(Goods.Gold, 5);
        // FileInfo can hold attributes that it has read before. Refresh makes the assertion look
        // at the disk.
        file.Refresh();
        Assert.False(file.IsReadOnly);
        using var later = new TestHall(book: Book);
        Assert.Equal(20_005u, later.LogOn().Player.Role.dwGlobeNum);
    }

    /// <summary>
    /// An older version of the game drops the properties that it doesn't know from each record that it uses, and
    /// players only notice it when they play again. The daily copies are for that case.
    /// </summary>
    [Fact]
    public void The_book_can_be_put_back_as_a_hall_found_it_on_one_of_the_last_seven_days()
    {
        // The first evening finds no book to copy. The second finds 20,005 gold and copies that,
        // and the third, on the same day, leaves the copy alone. The book itself has 20,015 by
        // then, so the 20,005 below can only come from the copy.
        for (var evening = 0; evening < 3; evening++)
            using (var hall = new TestHall(book: Book))
                hall.LogOn().Player.Give(Goods.Gold, 5);
        File.Copy(Assert.Single(Copies()), Book, overwrite: true);
        using (var hall = new TestHall(book: Book))
            Assert.Equal(20_005u, hall.LogOn().Player.Role.dwGlobeNum);

        // On day 900 the machine's clock is ahead, and it is then set back again. That copy must not replace one of the
        // real last days.
        File.Delete(Copies()[0]);
        // Nine copies are made here and seven stay, those of days 2 to 8. Day 1 goes because of
        // its age and day 900 because it lies ahead of the days that follow, although it has the
        // highest date.
        foreach (var day in (int[])[1, 2, 3, 4, 900, 5, 6, 7, 8])
            Open(day);
        Assert.Equal(Enumerable.Range(2, 7).Select(NameOf), Copies().Select(Path.GetFileName));

        // A folder with the name of the unfinished copy makes copying fail, as a full disk would. No old copy is
        // deleted then.
        var unfinished = Directory.CreateDirectory(Path.Combine(m_Folder.FullName, "copies", "unfinished"));
        // Copy must neither throw here nor delete day 2, since no copy of day 9 has come into
        // being.
        Open(9);
        Assert.Equal(NameOf(2), Path.GetFileName(Copies()[0]));
        unfinished.Delete();
        // The failed attempt doesn't count as the copy of day 9. The second one succeeds, and only
        // now does day 2 make room, so that day 3 is the oldest.
        Open(9);
        Assert.Equal(NameOf(3), Path.GetFileName(Copies()[0]));

        string[] Copies() => [.. Directory.GetFiles(Path.Combine(m_Folder.FullName, "copies")).Order()];

        // The names are ISO dates, so sorting them as text also sorts them by time. Day 0 is
        // 0001-01-01, which makes day 2 "0001-01-03.db".
        static string NameOf(int day) => $"{DateOnly.FromDayNumber(day):O}.db";

        // Uses BookFile without a hall, because only then can the test choose the day. The file is
        // closed again before the next call opens it.
        void Open(int day)
        {
            using var book = new BookFile(Book);
            book.Copy(DateOnly.FromDayNumber(day));
        }
    }

    /// <summary>A power failure may leave an empty database file.</summary>
    [Theory, InlineData(""), InlineData("Dear diary")]
    public void Instead_of_a_damaged_book_its_newest_copy_is_used_that_can_be_read(string damage)
    {
        // The second evening copies the 20,005 gold that it finds and then raises the book to
        // 20,010. Finding 20,005 later therefore proves that the copy was used.
        for (var evening = 0; evening < 2; evening++)
            using (var hall = new TestHall(book: Book))
                hall.LogOn().Player.Give(Goods.Gold, 5);
        // By its name this is the newest copy, but it can't be read. The hall has to go on to the
        // next older one instead of giving up.
        File.WriteAllText(Path.Combine(m_Folder.FullName, "copies", "3000-01-01.db"), "Dear diary");
        File.WriteAllText(Book, damage);
        // The first evening restores the book and says so. The second has to find an ordinary book
        // with the same gold, without another message.
        for (var evening = 0; evening < 2; evening++)
            using (var hall = new TestHall(book: Book))
            {
                var nemo = hall.LogOn();
                hall.Step(6);
                Assert.Equal(20_005u, nemo.Player.Role.dwGlobeNum);
                Assert.Equal(
                    evening == 0,
                    nemo.Heard.OfType<LC_Cmd_SendMessage>()
                        .Any(static cmd => cmd.Message!.Contains("copy of", StringComparison.Ordinal))
                );
            }
        Assert.Equal(damage, File.ReadAllText(Book + ".broken"));
    }

    /// <summary>
    /// If the disk is full when a damaged database is replaced, the new one is created but stays empty: without rows,
    /// or even without a table.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_database_without_rows_is_restored_from_its_newest_copy(bool hasTable)
    {
        for (var evening = 0; evening < 2; evening++)
            using (var hall = new TestHall(book: Book))
                hall.LogOn().Player.Give(Goods.Gold, 5);
        File.Delete(Book);
        // Opening a BookTable is enough to create the table without rows. In the other case,
        // setting user_version makes SQLite write a valid file that has no table at all.
        if (hasTable)
            new BookTable(Book).Dispose();
        else
            Write("PRAGMA user_version = 1");
        for (var evening = 0; evening < 2; evening++)
            using (var hall = new TestHall(book: Book))
                Assert.Equal(20_005u, hall.LogOn().Player.Role.dwGlobeNum);
    }

    [Fact]
    public void A_record_that_cannot_be_read_stays_beside_the_new_one()
    {
        using (var hall = new TestHall(book: Book))
            hall.LogOn();
        string[] spoiled = ["""{"LastID":"one"}""", """{"LastID":"two"}"""];
        // Two rounds, because the second damaged record must not overwrite the first one put
        // aside. The UPDATE hits only the record that is in use, as the older one has a different
        // Kind by then.
        foreach (var old in spoiled)
        {
            Write($"UPDATE Book SET Text = '{old}' WHERE Kind = 'Items.Bag'");
            using var hall = new TestHall(book: Book);
            var nemo = hall.LogOn().Player;
            // Changing the bag makes the hall write a new Items.Bag, which would destroy the
            // damaged text if that still stood under the same Kind.
            hall.Do(() => nemo.Give(907, 1));
        }
        using var book = new BookTable(Book);
        // The texts are compared in order, so Read has to return the record that was put aside
        // first before the second.
        Assert.Equal(
            spoiled,
            book.Read()
                .Where(static row => row.Kind.StartsWith("Items.Bag.broken", StringComparison.Ordinal))
                .Select(static row => row.Text)
        );
    }

    /// <summary>
    /// If a damaged record kept a player from playing, he would have lost everything, even though the rest of his data
    /// is sound.
    /// </summary>
    [Theory]
    [InlineData("""replace(Text, '"dwGlobeNum":20005', '"dwGlobeNum":"many"')""", 9, 15_000u)]
    [InlineData("""replace(Text, '"dwUserID":100001', '"dwUserID":{}')""", 9, 20_005u)]
    [InlineData("""replace(Text, '"RateValue":{', '"RateValue":[5],"Old":{')""", 9, 20_005u)]
    [InlineData("substr(Text, 9)", 1, 15_000u)]
    [InlineData("'[]'", 1, 15_000u)]
    public void A_player_whose_record_is_damaged_loses_that_part_only_and_plays_on(
        string damage,
        ushort level,
        uint gold
    )
    {
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn().Player;
            hall.Do(() => nemo.Role.wLevel = 9);
            hall.Do(() => nemo.Give(Goods.Gold, 5));
            hall.Do(() => nemo.Give(907, 3));
            // Lets the hall send its welcome mail now. The only mail below is then the one about the damage.
            hall.Step(2);
        }
        // The damage is an SQL expression, not a value. The three replacements spoil one property
        // each, so level 9 stays, and gold falls to 15,000 only if it was the gold that was hit.
        // Cutting off the first eight characters or storing "[]" spoils the whole record, which
        // gives level 1 and 15,000. The searched text must match the stored record exactly,
        // because replace changes nothing otherwise.
        Write($"UPDATE Book SET Text = {damage} WHERE Kind = 'tagRoleInfo'");
        for (var evening = 0; evening < 2; evening++)
            using (var hall = new TestHall(book: Book))
            {
                var nemo = hall.LogOn();
                hall.Step(2);
                var role = nemo.Player.Role;
                // The ID is expected to be right even where the whole record is lost, so it can't
                // depend on the record alone.
                Assert.Equal((100_001u, level, gold), (role.dwUserID, role.wLevel, role.dwGlobeNum));
                Assert.Equal(3u, nemo.Player.Count(907));
                // The mail about the damage comes on the first evening only. A second one would
                // mean that the repaired record hadn't been saved.
                Assert.Equal(evening == 0, nemo.Heard.OfType<LC_Cmd_AddSystemMail>().Any());
                Assert.True(nemo.Ask<LC_Cmd_JoinTableResult>(CMD_CL_JoinTable, new CL_Cmd_JoinTable()).Result);
            }
    }

    [Fact]
    public void One_damaged_mail_costs_nobody_the_others()
    {
        uint id;
        using (var hall = new TestHall(book: Book))
            id = hall.LogOn().Player.ID;
        Write(
            $$"""INSERT OR REPLACE INTO Book VALUES ({{id}}, 'MailBox.Box', '{"LastID":3,"Mails":[{"ID":1,"Day":999999},{"ID":2,"Text":["a"],"Day":999999},{"ID":3,"Day":999999}]}')"""
        );
        using var later = new TestHall(book: Book);
        var mails = later.LogOn().Ask<LC_Cmd_SystemMail>(CMD_CL_GetUserMail, new CL_Cmd_GetUserMail());
        // Mail 2 has an array as its Text, yet it is still listed: it loses the part that can't be
        // read, not its place.
        Assert.Equal([1u, 2u, 3u], mails.Array!.Select(static mail => mail.MailID));
    }

    [Fact]
    public void The_players_of_an_older_hall_are_taken_over_once()
    {
        var old = Path.Combine(m_Folder.FullName, "accounts.json");
        File.WriteAllText(
            old,
            """
            [{ "Name": "captain_nemo", "Password": [0, 0, 0], "Phone": 13800138000, "FrozenUntil": 0, "Cannons": 14,
               "Role": { "dwUserID": 100002, "NickName": "Nemo", "wLevel": 9, "dwGlobeNum": 777, "RateValue": { "Value": "/wAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA=" }, "GameID": 100002 } }]
            """
        );
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn().Player;
            // The ID has to come from the old file, since the first player of a new hall gets
            // 100,001.
            Assert.Equal(100_002u, nemo.ID);
            Assert.Equal("Nemo", nemo.Role.NickName);
            Assert.Equal(777u, nemo.Role.dwGlobeNum);
            Assert.Equal(0xFF, nemo.Role.RateValue.Value[0]);
            Assert.Equal(14u, nemo.Account.Cannons);
            hall.Do(() => nemo.Take(Goods.Gold, 700));
            // A new player must not be given an ID that was taken over from the old file.
            Assert.NotEqual(nemo.ID, hall.LogOn("ned_land").Player.ID);
        }
        // If the file stayed, the next hall could take it over again, and the player would be back
        // at 777 gold instead of 777 - 700 = 77.
        Assert.False(File.Exists(old));
        using var later = new TestHall(book: Book);
        Assert.Equal(77u, later.LogOn().Player.Role.dwGlobeNum);
    }

    /// <summary>
    /// The database identifies records by their class names, and the values in them by their property names. If one is
    /// renamed, all players lose what is stored under the old name.
    /// </summary>
    [Fact]
    public void Every_record_and_part_of_an_older_book_is_found_again()
    {
        // Has to come before the BookFile is opened below, because it also fills the database that
        // Find reads.
        var old = OlderBook();
        // Maps each Kind to the classes that could stand behind it, both plain and wrapped in
        // Daily. A lookup is used because, unlike a dictionary, it accepts two types with the same
        // Kind and gives an empty result for an unknown one.
        var records = ((Type[])[typeof(Account), typeof(tagRoleInfo)])
            .SelectMany(static type => type.Assembly.GetTypes())
            .Where(static type =>
                type is { IsClass: true, IsGenericTypeDefinition: false } && type.GetConstructor([]) is not null
            )
            .SelectMany(static type => (Type[])[type, typeof(Daily<>).MakeGenericType(type)])
            .ToLookup(RecordText.KindOf);

        using var book = new BookFile(Book);
        // The record type is known only at run time, so the generic Find has to be called by
        // reflection.
        var find = typeof(BookFile).GetMethod(nameof(BookFile.Find))!;
        var lost = new List<string>();
        foreach (var (owner, kind, text) in old)
        {
            object? record = null;
            if (records[kind].FirstOrDefault() is { } type)
                record = ((Row)find.MakeGenericMethod(type).Invoke(book, [owner, null])!).Value;
            // Writing the loaded record again shows what has survived: a property that the class
            // no longer knows is missing from the new text. If no class has this Kind, now is null
            // and the whole record counts as lost.
            var now = record is null ? null : JsonNode.Parse(RecordText.Write(record));
            lost.AddRange(Lost(JsonNode.Parse(text), now, kind));
        }
        Assert.True(
            lost.Count == 0,
            "Players have these in their books, so their names have to stay: " + string.Join(", ", lost)
        );

        // Follows the old text, so properties that are new in the class are not reported. If old
        // has {"A":{"B":1}} and now has {"A":{}}, the result is the path ending in ".A.B". An old
        // null equals a missing property. Arrays of different lengths are reported as a whole.
        static IEnumerable<string> Lost(JsonNode? old, JsonNode? now, string path)
        {
            if (old is JsonObject parts && now is JsonObject)
                return parts.SelectMany(part => Lost(part.Value, now[part.Key], $"{path}.{part.Key}"));
            if (old is JsonArray all && now is JsonArray list && list.Count == all.Count)
                return all.SelectMany((element, i) => Lost(element, list[i], path));
            return JsonNode.DeepEquals(old, now) ? [] : [path];
        }
    }

    /// <summary>
    /// Otherwise the test above wouldn't notice when a record or property is renamed. This test searches the hall's
    /// compiled code for the records that it stores.
    /// </summary>
    [Fact]
    public void Every_record_and_part_that_the_hall_keeps_stands_in_the_older_book()
    {
        var old = OlderBook().ToLookup(static row => row.Kind, static row => JsonNode.Parse(row.Text));
        using var hall = AssemblyDefinition.ReadAssembly(typeof(BookFile).Assembly.Location);
        // A call of a generic method with given types appears in the compiled code as a
        // GenericInstanceMethod. GetTypes includes nested types, so calls within lambdas are found
        // too.
        var calls = hall
            .MainModule.GetTypes()
            .SelectMany(static type => type.Methods)
            .Where(static method => method.HasBody)
            .SelectMany(static method => method.Body.Instructions)
            .Select(static step => step.Operand)
            .OfType<GenericInstanceMethod>();
        // The type argument of these methods is the record that is stored. If the hall gets
        // another method of this kind, it has to be added, or its records go unchecked.
        string[] keepers = ["Feature.State", "Player.State", "Player.Today", "BookFile.Find"];
        var kept = new HashSet<Type>();
        foreach (var called in calls)
        {
            var isKeeper = keepers.Contains($"{called.DeclaringType.Name}.{called.Name}");
            // Where one generic method passes its own type parameter on, no record type is known
            // yet. ResolveMethod below is given no generic context, so it couldn't resolve such a
            // call either.
            if (!isKeeper || called.GenericArguments[0].ContainsGenericParameter)
                continue;
            // Mono.Cecil only describes types, while RecordText needs the real ones. Both read the
            // same assembly, so the token leads to the same method.
            var method = typeof(BookFile).Module.ResolveMethod(called.MetadataToken.ToInt32())!;
            var record = method.GetGenericArguments()[0];
            kept.Add(called.Name == "Today" ? typeof(Daily<>).MakeGenericType(record) : record);
        }

        var lacking = new List<string>();
        // A record without a row is reported as a finished line for OlderBook.sql. For one that
        // has a row, only the parts that its first row lacks are listed.
        foreach (var record in kept)
        {
            var kind = RecordText.KindOf(record);
            if (old[kind].FirstOrDefault() is { } text)
                lacking.AddRange(Lacking(record, text, kind));
            else
                lacking.Add($"(0, '{kind}', '{Sample(record).ToJsonString()}'),");
        }
        Assert.True(
            lacking.Count == 0,
            "OlderBook.sql lacks these lines and parts:\n" + string.Join('\n', lacking.Order())
        );

        // Walks through the type rather than the text, so that new properties are noticed. Lists
        // and dictionaries are judged by their first element: an empty one gives null, and the
        // path with "[]" is then reported with a sample. Simple values need only be present.
        static IEnumerable<string> Lacking(Type type, JsonNode? old, string path)
        {
            if (old is null)
                return [$"{path}: {Sample(type).ToJsonString()}"];
            var parts = RecordText.Format.GetTypeInfo(type);
            return parts.Kind switch
            {
                JsonTypeInfoKind.Object => parts.Properties.SelectMany(part => LackingPart(part, old.AsObject(), path)),
                JsonTypeInfoKind.Enumerable => Lacking(parts.ElementType!, old.AsArray().FirstOrDefault(), path + "[]"),
                JsonTypeInfoKind.Dictionary => Lacking(
                    parts.ElementType!, old.AsObject().FirstOrDefault().Value, path + "[]"
                ),
                _ => [],
            };
        }

        static IEnumerable<string> LackingPart(JsonPropertyInfo part, JsonObject old, string path)
        {
            // OlderBook.sql has null for properties that only serve to read the format of older databases. They need no
            // sample value.
            if (old.TryGetPropertyValue(part.Name, out var known) && known is null)
                return [];
            // Here known is null only if the property is absent, and Lacking then reports it.
            return Lacking(part.PropertyType, known, $"{path}.{part.Name}");
        }

        // Builds text that can be pasted into OlderBook.sql, with one element in each list or
        // dictionary so that their parts are covered as well. The key "7" can be read as a number
        // or as text. A type that contains itself would make this recursion endless.
        static JsonNode Sample(Type type)
        {
            var parts = RecordText.Format.GetTypeInfo(type);
            return parts.Kind switch
            {
                JsonTypeInfoKind.Object => new JsonObject(
                    parts.Properties.Select(static part =>
                        KeyValuePair.Create(part.Name, (JsonNode?)Sample(part.PropertyType))
                    )
                ),
                JsonTypeInfoKind.Enumerable => new JsonArray(Sample(parts.ElementType!)),
                JsonTypeInfoKind.Dictionary => new JsonObject
                {
                    [parts.KeyType!.IsEnum ? parts.KeyType.GetEnumNames()[0] : "7"] = Sample(parts.ElementType!),
                },
                _ when type == typeof(string) => "text",
                _ when type == typeof(byte[]) => "Bw==",
                _ when type == typeof(bool) => true,
                _ when type == typeof(DateTime) => "2026-07-02T09:40:00",
                _ => 7,
            };
        }
    }

    /// <summary>
    /// Older halls stored the whole receipt of a payment, and took a card out of the bag while it was in use.
    /// </summary>
    [Fact]
    public void What_was_paid_in_an_older_hall_still_counts()
    {
        uint id;
        using (var hall = new TestHall(book: Book))
            id = hall.LogOn().Player.ID;
        Write(
            $$"""
            INSERT OR REPLACE INTO Book VALUES ({{id}}, 'Payments.Orders', '{"All":[{"ID":1,"OfferID":8,"IsPaid":true,"Receipt":"old","IsSettled":true},{"ID":2,"OfferID":8}]}');
            INSERT OR REPLACE INTO Book VALUES ({{id}}, 'OceanSeat', '{"Multiple":2,"Cards":{"2":3} }');
            """
        );
        using var later = new TestHall(book: Book);
        var nemo = later.LogOn();
        // Both orders are reported with the receipt that order 1 already holds. Order 1 is
        // confirmed again, but the same receipt must not pay for order 2.
        Assert.Equal("success", Notify(order: 1));
        Assert.Equal("fail", Notify(order: 2));
        nemo.Send(CMD_CL_PloomRoleJoinTable, new CM_Pkt_PloomRoleJoinTable());
        // The player was never given item 907 here, so the one counted comes from the card in the
        // old OceanSeat record. It has three spins left and is gone from the bag after the third.
        Assert.Equal((2, 1u), (nemo.Hear<MC_Pkt_PloomMultiple>().iMultiple, nemo.Player.Count(907)));
        for (var spin = 0; spin < 3; spin++)
            nemo.Send(CMD_CL_PloomSpin, new CM_Pkt_PloomSpin { iBetGoldEachLine = 100, byLineNum = 15 });
        Assert.Equal(0u, nemo.Player.Count(907));

        string Notify(int order)
        {
            var reply = later.Browse($"/api/googlepay/notify?userID={id}&orderID={order}&receipt=old");
            return WebData.Parse(reply!)["result"].Text;
        }
    }

    /// <summary>Each hall would overwrite what players have won in the other.</summary>
    [Fact]
    public void Two_halls_never_keep_one_book()
    {
        using (var hall = new TestHall(book: Book))
        {
            hall.LogOn();
            // The first hall is still open here. Its book must be refused, not taken for a damaged
            // one and put aside.
            Assert.Throws<IOException>(() => new TestHall(book: Book));
        }
        using var later = new TestHall(book: Book);
        // The refused hall has left the data whole, and closing the first one has made the book
        // free again.
        Assert.NotNull(later.Hall.Accounts.Find("captain_nemo"));
    }

    [Fact]
    public void On_a_full_disk_the_game_goes_on_and_what_was_won_is_written_as_soon_as_there_is_room()
    {
        using (var hall = new TestHall(book: Book))
        {
            var nemo = hall.LogOn();
            hall.Hall.HasFullDisk = true;
            // These accounts are created while nothing can be written, so the hall has to keep
            // them in memory until there is room.
            for (var i = 0; i < 20; i++)
                hall.LogOn($"player_{i}");
            hall.Do(() => nemo.Player.Give(Goods.Gold, 5));
            Assert.Equal(5, nemo.Hear<LC_Cmd_ChangeRoleGlobe>().dwGlobeNum);
            hall.Step(10);
            Assert.Contains("disk is full", nemo.Hear<LC_Cmd_SendMessage>().Message);
            // Ten seconds of a full disk may give the host one line, not one for each attempt to
            // write.
            Assert.Single(hall.Host.Lines);

            hall.Hall.HasFullDisk = false;
            hall.Do(() => nemo.Player.Give(Goods.Gold, 5));
        }
        using var later = new TestHall(book: Book);
        // 20,000 + 5 + 5: the gift from the time of the full disk must be written along with the
        // later one. The same goes for player_19, the last account created then.
        Assert.Equal(20_010u, later.LogOn().Player.Role.dwGlobeNum);
        Assert.NotNull(later.Hall.Accounts.Find("player_19"));
    }

    /// <summary>
    /// Runs the script and the query as one command. The reader passes over the statements that
    /// return nothing and stops at the rows of the SELECT. Without pooling, the file is closed on
    /// return, so that a BookFile can open it.
    /// </summary>
    private List<(uint Owner, string Kind, string Text)> OlderBook()
    {
        var rows = new List<(uint, string, string)>();
        using var file = new SqliteConnection($"Data Source={Book};Pooling=False");
        file.Open();
        using var write = file.CreateCommand();
        write.CommandText =
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Hall", "OlderBook.sql"))
            + "SELECT Owner, Kind, Text FROM Book";
        using var all = write.ExecuteReader();
        while (all.Read())
            rows.Add(((uint)all.GetInt64(0), all.GetString(1), all.GetString(2)));
        return rows;
    }

    /// <summary>
    /// Changes the database behind the hall's back, so the tests call it only while no hall has the
    /// book open. It creates the file if there is none. An UPDATE that finds no row passes
    /// silently.
    /// </summary>
    private void Write(string sql)
    {
        using var book = new SqliteConnection($"Data Source={Book};Pooling=False");
        book.Open();
        using var command = book.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
