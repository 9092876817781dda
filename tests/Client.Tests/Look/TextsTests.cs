/*
 * Bakes a small folder of tables and texts with one fault at a time, and checks that the run fails
 * and the report names the fault. Each case gets a temporary folder of its own, which Dispose
 * deletes.
 */
using Dorvane.Bake;
using Dorvane.Bake.Tables;

namespace Dorvane.Client.Tests.Look;

public sealed class TextsTests : IDisposable
{
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("texts");

    public void Dispose() => m_Folder.Delete(recursive: true);

    [Theory]
    [InlineData("", "")]
    [InlineData("<Mail zh='邮件'/>", "Texts/Mail.xml: Mail has no en")]
    [InlineData("<Bag zh='包' en='Sack'/>", "Bag stands in Texts/Bag.xml and in Texts/Mail.xml")]
    [InlineData("<Left zh='还有 {0} 封' en='{1} left'/>", "Texts/Mail.xml: Left has other places to fill in")]
    [InlineData("<Soon IsShow='2 s' zh='快了' en='Soon'/>", "Texts/Mail.xml: Soon has IsShow=\"2 s\"")]
    [InlineData(
        "<text zh='金币' en='Coins'/>",
        "GlobalRes/Items.xml: 金币 is translated differently in Texts/Bag.xml and in Texts/Mail.xml"
    )]
    [InlineData("", "GlobalRes/Items.xml: 珍珠 stands in no file of Texts/", "珍珠")]
    public void A_fault_in_a_text_is_told_with_its_file_and_key(string mail, string fault, string item = "金币")
    {
        // These entries are what the cases clash with: 金币 is Gold here, so a Mail.xml that says
        // Coins contradicts it.
        Write("Texts/Bag.xml", "<Texts><Bag zh='背包' en='Bag'/><text zh='金币' en='Gold'/></Texts>");
        Write("Texts/Mail.xml", $"<Texts>{mail}</Texts>");
        Write("GlobalRes/Items.xml", $"<Items><Item Name='{item}'/></Items>");

        var report = new StringWriter();
        // Run has to return true exactly when the case expects no fault.
        Assert.Equal(
            fault.Length == 0,
            new Baker(m_Folder.FullName, Path.Combine(m_Folder.FullName, "baked"), report).Run(Texts.Jobs)
        );
        Assert.Contains(fault, report.ToString());
    }

    private void Write(string path, string content)
    {
        var file = new FileInfo(Path.Combine(m_Folder.FullName, path));
        // File.WriteAllText doesn't create missing folders, so the parent has to exist first.
        file.Directory!.Create();
        File.WriteAllText(file.FullName, content);
    }
}
