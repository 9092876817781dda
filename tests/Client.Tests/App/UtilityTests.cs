/*
 * Pins down the exact results of the client's helpers for addresses, amounts, names, server texts,
 * phone and identity numbers, picture names and packed angles. Most methods are tables of input
 * and expected output, so a changed rounding or cut shows up as a single failing row. The server
 * text test prepares its own data: it writes names into FishConfig.Instance before the text is
 * handled.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.App;

public class UtilityTests : IDisposable
{
    /// <summary>
    /// xUnit builds the class anew for each case and disposes it afterwards, so a client serves one
    /// case only.
    /// </summary>
    private readonly TestClient m_Client = new();

    public void Dispose() => m_Client.Dispose();

    [Theory]
    [InlineData("127.0.0.1", 0x7F000001u)]
    [InlineData("10.20.30.40", 0x0A141E28u)]
    [InlineData("1.2.3", 0x7F000001u)]
    [InlineData("a.b.c.d", 0x7F000001u)]
    public void An_address_is_written_from_its_highest_byte_and_read_from_its_lowest(string text, uint ip)
    {
        // The first part goes into the highest byte, and text that isn't four numbers falls back
        // to 127.0.0.1. IPToString starts at the lowest byte, so an address sent through both
        // comes out reversed.
        Assert.Equal(ip, Utility.StringToIP(text));
        Assert.Equal("1.0.0.127", Utility.IPToString(0x7F000001));
    }

    /// <summary>
    /// W counts ten thousands and Y hundred millions. At most four decimals are kept and zeros at
    /// the end dropped: 123456789 is 1.23456789Y and shows 1.2345Y. 100000001 still shows 10000W,
    /// so Y starts above that.
    /// </summary>
    [Theory]
    [InlineData(9999u, "9999")]
    [InlineData(10000u, "1W")]
    [InlineData(10001u, "1.0001W")]
    [InlineData(123456u, "12.3456W")]
    [InlineData(100000000u, "10000W")]
    [InlineData(100000001u, "10000W")]
    [InlineData(123456789u, "1.2345Y")]
    [InlineData(250000000u, "2.5Y")]
    public void Large_amounts_are_shortened_and_never_rounded_up(uint amount, string shown) =>
        Assert.Equal(shown, Utility.NumberToStr_Million(amount));

    [Fact]
    public void Medals_are_shown_divided_with_fixed_decimals()
    {
        Assert.Equal("456.70", Utility.GetMedalNumShow(45670u));
        Assert.Equal("456.7", Utility.GetMedalNumShow1(45670u));
        Assert.Equal("456.99", Utility.GetMedalNumShow(45699f));
        // Only about seven digits survive here: 1234567800 / 100 is 12345678, which is shown as
        // 12345680 and without decimals.
        Assert.Equal("12345680", Utility.GetMedalNumShow(1234567800f));
        Assert.Equal("-1,234", Utility.NumberToStr(-1234));
    }

    /// <summary>
    /// 19,500 is 1.95W: the first two styles cut it to 1.9W, the other two round it to 2.0W and 2
    /// W. Cutting goes towards zero, so the negative amount of 1234.56789Y becomes -1234.56Y in the
    /// purse.
    /// </summary>
    [Theory]
    [InlineData(9999, "9999", "9999", "9999", "9999")]
    [InlineData(10_000, "1W", "10000", "1.0W", "1 W")]
    [InlineData(19_500, "1.9W", "1.9W", "2.0W", "2 W")]
    [InlineData(100_000_000, "10000W", "1.00Y", "10000.0W", "10000 W")]
    [InlineData(-123_456_789_012, "-12345678.9W", "-1234.56Y", "-1234.6Y", "-12345679 W")]
    public void Each_window_cuts_or_rounds_large_amounts_in_its_own_way(
        long amount,
        string shared,
        string purse,
        string bet,
        string result
    ) =>
        Assert.Equal(
            [shared, purse, bet, result],
            new[] { Money.Shared, Money.CarPurse, Money.CarBet, Money.CarResult }.Select(style => style.Write(amount))
        );

    /// <summary>
    /// The rare character takes two UTF-16 units, so the name has length 4. A limit of 2 falls
    /// between the two units and steps back to "a".
    /// </summary>
    [Theory, InlineData(1, "a..."), InlineData(2, "a..."), InlineData(3, "a𠮷..."), InlineData(4, "a𠮷b")]
    public void A_name_is_never_cut_inside_a_rare_character(int length, string shown) =>
        Assert.Equal(shown, Utility.GetNameStr("a𠮷b", length));

    [Fact]
    public void A_servers_text_names_every_month_and_item_and_leaves_blanks_for_unknown_ones()
    {
        // IDs 7 and x are left out on purpose, and 1001 occurs twice in the text to show that a
        // repeated tag is replaced both times.
        FishConfig.Instance.m_MatchInfo.m_MonthStr[3] = new(3, "Spring Cup", "", "");
        FishConfig.Instance.m_ItemInfo.m_ItemMap[1001] = new(1001, default, 0, "Pearl", "", "");
        FishConfig.Instance.m_ItemInfo.m_ItemMap[1002] = new(1002, default, 0, "Coral", "", "");
        Assert.Equal(
            "Spring Cup: Pearl, Coral, Pearl, [ ][ ]",
            ServerStringHandle.HandleServerString(
                "{MonthName:MonthID=3}: {ItemName:ItemID=1001}, {ItemName:ItemID=1002}, {ItemName:ItemID=1001}, [{ItemName:ItemID=7}][{ItemName:ItemID=x}]"
            )
        );
    }

    /// <summary>
    /// The last row guards the end of the check: in a .NET pattern, $ also matches before a final
    /// line break.
    /// </summary>
    [Theory]
    [InlineData("13812345678", true)]
    [InlineData("013812345678", true)]
    [InlineData("+86 13812345678", true)]
    [InlineData("+86-13812345678", false)]
    [InlineData("12812345678", false)]
    [InlineData("1381234567", false)]
    [InlineData("13812345678\n", false)]
    public void A_phone_number_is_one_from_its_first_to_its_last_character(string text, bool isPhone) =>
        Assert.Equal(isPhone, Utility.IsMobilePhone(text));

    // The valid numbers are made up for this test: their region, birthday and check character fit.
    [Theory]
    [InlineData("11010519491231002X", true)]
    [InlineData("11010519491231002x", true)]
    [InlineData("110105194912310021", false)]
    [InlineData("99010519491231002X", false)]
    [InlineData("11010519490231002X", false)]
    [InlineData("110105491231002", true)]
    [InlineData("+10105491231002", false)]
    [InlineData("1101054912310021", false)]
    public void An_identity_number_needs_a_region_a_birthday_and_its_check_character(string id, bool isOne) =>
        Assert.Equal(isOne, IdentityNumber.CheckIDCard(id));

    [Theory]
    [InlineData("https://a.example/heads/face_12.png", "face_12.png")]
    [InlineData("https://a.example/..", null)]
    [InlineData("https://a.example/x?file=..\\..\\boot.ini", null)]
    [InlineData("https://a.example/", null)]
    public void A_web_picture_is_kept_under_a_plain_name_only(string url, string? name)
    {
        // A null in the table means that the address gives no usable file name, and eight
        // hexadecimal digits must stand in for it.
        var kept = WebPictures.NameOf(url);
        if (name is null)
            Assert.Matches("^[0-9a-f]{8}$", kept);
        else
            Assert.Equal(name, kept);
    }

    [Fact]
    public void Angles_and_slow_downs_survive_their_packing()
    {
        // 90 degrees fill the range of a short. 45 degrees give 16383.5, which is cut towards
        // zero.
        Assert.Equal((32767, -16383), (Utility.FloatToShort(90), Utility.FloatToShort(-45)));
        Span<float> phases = stackalloc float[3];
        // The first byte is a share of 255, the other three are tenths: 25 becomes 2.5.
        Utility.ReductionToFloat(255, 10, 0, 25, out var scale, phases);
        Assert.Equal([1f, 0f, 2.5f], phases.ToArray());
        Assert.Equal(1, scale, 5);
        Assert.Equal(0xCBF43926, Crc.Crc32("123456789"u8));
    }
}
