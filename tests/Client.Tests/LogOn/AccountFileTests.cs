/*
 * Pins down how accounts are stored in two files, one for the last account and one for the list of
 * all remembered ones. Save plants bytes written as hex and Saved reads them back, while
 * AccountData, AccountList and RememberedAccounts do the work between. Besides the layouts, the
 * tests cover truncated and foreign files, two clients sharing the same files, and files that
 * can't be written for a while. Most checks load after saving, because the objects in memory would
 * otherwise hide what the files lack.
 */
using Dorvane.Client.LogOn;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.LogOn;

/// <summary>
/// The files that remember a player's accounts. Players keep them for years, so the tests contain their exact bytes.
/// </summary>
public sealed class AccountFileTests : IDisposable
{
    private const string Current = "localdata.dat";
    private const string List = "locallistdata.dat";

    private readonly TestClient m_Client = new TestClient().ToLogOn();

    private static AccountData Account => GlobalLogon.Instance.AccountData;

    private static AccountList Accounts => GlobalLogon.Instance.AccountList;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void The_last_account_and_the_list_are_written_byte_for_byte()
    {
        Account.TAG = 1;
        Account.PhoneInfo = new(13800138000, 7, 8, 9);
        RememberedAccounts.Instance.Remember(new("Nemö", 1, 2, 0xFFFFFFFF));

        Assert.Equal(
            "A4EBA72B 01 01 05 4E656DC3B6 01 01000000 02000000 FFFFFFFF 10658D3603000000 00 00000000 00000000 00000000 00",
            Saved(Current, 4, 1, 1, 1, 5, 1, 4, 4, 4, 8, 1, 4, 4, 4, 1)
        );
        // The list starts with a four-byte count. An entry is the name with its length, followed
        // directly by the three digests, without the extra byte that the other file has between
        // them.
        Assert.Equal("01000000 05 4E656DC3B6 01000000 02000000 FFFFFFFF", Saved(List, 4, 1, 5, 4, 4, 4));

        Account.LoadAccountData();
        Assert.Equal(
            (new("Nemö", 1, 2, 0xFFFFFFFF), new PhoneAccountInfo(13800138000, 0, 0, 0)),
            (Account.AccountInfo, Account.PhoneInfo)
        );
    }

    [Fact]
    public void A_file_of_the_first_layout_is_read_and_remembers_both_passwords()
    {
        // The marker begins with A3 instead of A4. This layout has no byte between name and
        // digests and ends after them, so the settings for the passwords have to be filled in by
        // the loader.
        Save(Current, "A3EBA72B 01 01 03 416E6E 01000000 02000000 03000000");
        Account.LoadAccountData();
        Assert.Equal(new("Ann", 1, 2, 3), Account.AccountInfo);
        Assert.True(Account is { bIsSavePassword: true, bIsSavePhonePassword: true, TAG: 1 });
    }

    [Theory]
    [InlineData("A4EBA72B 01 01 03 416E")]
    [InlineData("A4EBA72B 01 01 03 416E6E 01 01000000 02")]
    [InlineData("A4EB")]
    public void A_file_that_ends_too_early_is_none(string bytes)
    {
        // An account is set beforehand, so the test fails if a broken file merely leaves the
        // previous account in place.
        Account.AccountInfo = new("Old", 1, 2, 3);
        Save(Current, bytes);
        Account.LoadAccountData();
        Assert.Equal(new(), Account.AccountInfo);
    }

    [Fact]
    public void A_file_that_ends_after_the_account_remembers_passwords_as_the_first_layout_did()
    {
        Save(Current, "A4EBA72B 01 01 03 416E6E 01 01000000 02000000 03000000");
        Account.LoadAccountData();
        Assert.Equal(new("Ann", 1, 2, 3), Account.AccountInfo);
        Assert.True(Account.bIsSavePhonePassword);
    }

    [Fact]
    public void A_nameless_account_is_neither_listed_nor_loaded()
    {
        RememberedAccounts.Instance.Remember(new());
        Assert.Empty(Accounts.AccountInfoList);

        // The nameless entry still carries its twelve bytes of digests. They must be read past, or
        // Ann's entry would be taken from the wrong position.
        Save(List, "02000000 00 01000000 02000000 03000000 03 416E6E 01000000 02000000 03000000");
        Accounts.LoadAccountData();
        Assert.Equal(["Ann"], Accounts.AccountInfoList.Keys);
        Assert.False(Accounts.Delete("Bob"));
        Assert.True(Accounts.Delete("Ann"));
        // Deleting writes the file at once. An empty list is a count of zero, not a missing file.
        Assert.Equal("00000000", Saved(List, 4));
    }

    /// <summary>
    /// A guest's password is stored only in these files, and two clients may have been started before either saved an
    /// account.
    /// </summary>
    [Fact]
    public void Two_windows_forget_nobody_of_each_other()
    {
        // Both have a list of their own and share nothing but the files, as two running clients
        // do.
        AccountData first = new(new()),
            second = new(new());
        first.AccountInfo = new("Ann", 1, 2, 3);
        second.AccountInfo = new("Bob", 4, 5, 6);
        first.SaveAccountData();
        // Without the list, the file of the last account is the one place on disk that still names
        // Ann. The second save must therefore take her into the list before it overwrites that
        // file.
        File.Delete(RuntimeInfo.Instance.GetLocalPath(List));
        second.SaveAccountData();

        var names = new AccountList();
        var later = new AccountData(names);
        later.LoadAccountData();
        Assert.Equal("Bob", later.AccountInfo.UID);
        Assert.Equal(["Ann", "Bob"], names.AccountInfoList.Keys);

        // Bob changes his password in the other client, and logs on there again.
        later.AccountInfo = new("Bob", 7, 8, 9);
        later.SaveAccountData();
        // The second client still holds 4, 5, 6 for Bob in memory, so the new digests can come
        // just from the file.
        Assert.Equal(new("Bob", 7, 8, 9), second.Refresh());
    }

    [Theory, InlineData("Ann"), InlineData("Bob"), InlineData(null)]
    public void Where_the_last_account_is_damaged_another_of_the_list_takes_its_place(string? last)
    {
        // A name kept for an account makes it the choice. Without one, Bob is taken, the last
        // entry of the list that can be read.
        if (last is not null)
            PlayerNames.Keep(last, "Captain Nemo");
        Save(Current, "A4EBA72B 01 01 03 41");
        // The count says three, but the third name should have five bytes and has two. The two
        // complete entries before it must survive.
        Save(List, "03000000 03 416E6E 01000000 02000000 03000000 03 426F62 04000000 05000000 06000000 05 4361");
        Account.LoadAccountData();
        Assert.Equal(last ?? "Bob", Account.AccountInfo.UID);
        Assert.Equal(["Ann", "Bob"], Accounts.AccountInfoList.Keys);
        // The damaged file is kept, since more accounts might be recovered from it.
        Assert.True(File.Exists(RuntimeInfo.Instance.GetLocalPath(List) + ".broken"));
    }

    /// <summary>The file may come from a newer version of the game, or its first bytes are damaged.</summary>
    [Fact]
    public void A_file_of_somebody_else_is_put_aside()
    {
        Save(Current, "A5EBA72B 02 01 03 416E6E");
        Account.LoadAccountData();
        // Saving replaces the file, so the unknown content must have been moved away by then.
        RememberedAccounts.Instance.Remember(new("Bob", 4, 5, 6));
        Assert.True(File.Exists(RuntimeInfo.Instance.GetLocalPath(Current) + ".broken"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void What_cannot_be_saved_is_saved_later_and_the_player_hears_of_it_once(bool isHeld)
    {
        // Creates both files first, since FileMode.Open below throws if they are missing.
        RememberedAccounts.Instance.Remember(new("Ann", 1, 2, 3));
        var paths = new[] { Current, List }.Select(RuntimeInfo.Instance.GetLocalPath).ToList();
        // Either another program has the files open, or no new files can be written, as on a full disk.
        List<IDisposable> held = isHeld
            ? [.. paths.Select(path => new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))]
            : [];
        if (!isHeld)
            paths.ForEach(path => Directory.CreateDirectory(path + ".new"));
        RememberedAccounts.Instance.Remember(new("Bob", 4, 5, 6));
        m_Client.Step(6, 1);
        Assert.Equal(Journey.Text("Account_Unsaved"), m_Client.Tip);
        // The files stay blocked for these 20 s, yet the tip has to be gone at their end.
        m_Client.Step(100, 0.2f);
        Assert.Null(m_Client.Tip);

        held.ForEach(static file => file.Dispose());
        if (!isHeld)
            paths.ForEach(path => Directory.Delete(path + ".new"));
        m_Client.Step(6, 1);
        var later = new AccountData(new());
        later.LoadAccountData();
        Assert.Equal(new("Bob", 4, 5, 6), later.AccountInfo);
    }

    // The servers store passwords as these digests.
    [Theory]
    [InlineData("nautilus", 0x80a555ca, 0x3892e4cc, 0x53a41156)]
    [InlineData(" Nautilus", 0x80a555ca, 0x3892e4cc, 0x53a41156)]
    [InlineData("nautilus ", 0x7a98f486, 0xc58f8d86, 0xc550a4b1)]
    public void A_password_has_three_digests(string password, uint crc1, uint crc2, uint crc3) =>
        Assert.Equal(new("Ann", crc1, crc2, crc3), NormalAccountInfo.Of("Ann", password));

    private static void Save(string file, string hex) =>
        RuntimeInfo.Instance.SaveLocalFile(file, Convert.FromHexString(hex.Replace(" ", "")));

    /// <summary>Returns the bytes of a saved file as hex, split into pieces of the given lengths.</summary>
    private static string Saved(string file, params int[] pieces)
    {
        var bytes = RuntimeInfo.Instance.GetLocalFile(file)!;
        // Comparing the total length first ensures that surplus bytes at the end of the file don't
        // go unnoticed.
        Assert.Equal(pieces.Sum(), bytes.Length);
        var at = 0;
        // The position moves on before the piece is read, hence the subtraction: for lengths 4 and
        // 1 the pieces start at 0 and 4. This relies on Select running once and in order.
        return string.Join(' ', pieces.Select(length => Convert.ToHexString(bytes, (at += length) - length, length)));
    }
}
