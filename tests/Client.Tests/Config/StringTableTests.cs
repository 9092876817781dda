/*
 * Checks how StringTable loads, looks up, formats and translates texts, using small tables written
 * in the tests. The constructor puts a OneTable in place of the client's assets. A test first
 * calls Give with a language and its XML, then GlobalInit to load it, and only then asks for
 * texts. Calling Give again for the same language replaces the table, which takes effect with the
 * next GlobalInit.
 */
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Config;

public class StringTableTests : IDisposable
{
    private readonly TestClient m_Client = new();
    private readonly OneTable m_Assets = new();

    public StringTableTests() => m_Client.Host.Assets = m_Assets;

    private static StringTable Texts => StringTable.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_language_without_a_table_reads_the_shipped_one()
    {
        m_Assets.Give("ChineseSimplified", "<t><Hello>你好</Hello></t>");
        // Nothing was given for this language, so Open returns null for its path and the load has
        // to fall back to the ChineseSimplified table.
        Texts.SetLanguage("Klingon");
        Assert.True(Texts.GlobalInit());
        Assert.Equal("你好", Texts.GetString("Hello"));
        Assert.Equal("", Texts.GetString("Nothing"));
    }

    [Theory]
    [InlineData("<t><Hello>new</Hello><Bad IsShow='x'>b</Bad></t>")]
    [InlineData("<t><Hello>new</Hello>")]
    [InlineData("<t><Hello>new</Hello><Hello>twice</Hello></t>")]
    [InlineData("<!DOCTYPE t [<!ENTITY e 'new'>]><t><Hello>&e;</Hello></t>")]
    public void A_broken_table_leaves_the_texts_of_before(string broken)
    {
        m_Assets.Give("English", "<t><Hello>old</Hello></t>");
        Assert.True(Texts.GlobalInit());
        // Three of the broken tables hold a readable "new" before or beside their fault. A load
        // that wrote entries straight into the live table would therefore show "new" below instead
        // of "old".
        m_Assets.Give("English", broken);
        Assert.False(Texts.GlobalInit());
        Assert.Equal("old", Texts.GetString("Hello"));
    }

    [Fact]
    public void Texts_carry_their_time_and_break_no_matter_what_they_are_given()
    {
        m_Assets.Give(
            "English",
            """<t><!-- c --><Off IsShow="0">hidden</Off><Long IsShow="5">five</Long><Plain>{0} of\n{1}</Plain><Stray>a { b</Stray></t>"""
        );
        Texts.GlobalInit();
        Assert.Equal((0, ""), (Texts.GetStringShowTime("Off", out var off), off));
        Assert.Equal((5, "five"), (Texts.GetStringShowTime("Long", out var five), five));
        // The table is a raw string literal, so it holds a backslash and an n. The expected value
        // holds a real line break, which GetString has to make of the two.
        Assert.Equal("{0} of\n{1}", Texts.GetString("Plain"));
        Assert.Equal("1 of\n2", Texts.GetString("Plain", 1, 2));
        // One value for two placeholders, or a stray brace as in the next check, would make
        // string.Format throw. The text has to come back unformatted instead.
        Assert.Equal("{0} of\n{1}", Texts.GetString("Plain", 1));
        Assert.Equal("a { b", Texts.GetString("Stray", 1));
    }

    [Fact]
    public void What_a_table_shows_is_put_into_the_players_language_and_what_only_looks_like_a_key_stays()
    {
        m_Assets.Give("English", """<t><Coin>gold</Coin><text of="金币">Gold</text></t>""");
        Texts.GlobalInit();
        // Coin is the name of an entry but stays, because only the "of" attribute marks a text to
        // be replaced. 金币 matches one and becomes Gold, and 新的 matches none and stays.
        var table = Texts.Translate(XElement.Parse("<Items><Item Icon='Coin' Name='金币' Dec='新的'/></Items>"));
        Assert.Equal(["Coin", "Gold", "新的"], table.Descendants().Attributes().Select(shown => shown.Value));
    }

    private sealed class OneTable : IAssets
    {
        private readonly Dictionary<string, string> m_Files = [];

        public void Give(string language, string xml) =>
            m_Files[$"GlobalRes/ServerSetting/InnerStringTable_{language}.xml"] = xml;

        public Stream? Open(string path) =>
            m_Files.TryGetValue(path, out var text) ? new MemoryStream(Encoding.UTF8.GetBytes(text)) : null;

        public IReadOnlyList<string> List(string folder) => [];
    }
}
