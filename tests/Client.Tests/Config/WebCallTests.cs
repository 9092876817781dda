/*
 * Checks how WebCall builds a question, whom it tells the answer and how it reads faulty JSON. No
 * network is used: the headless host's ScriptedWeb records the addresses asked for and returns
 * whatever Answer has set. Answer must therefore be called before the question. The callback form
 * of Ask is bound to a Lifetime, while the other form is awaited.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests.Config;

public sealed class WebCallTests : IDisposable
{
    private readonly TestClient m_Client = new();

    private ScriptedWeb Web => (ScriptedWeb)m_Client.Host.Web;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_question_keeps_its_form_whatever_its_values_hold_and_its_secrets_stay_out_of_the_log()
    {
        ServerSetting.Instance.Website = "http://reef.invalid";
        // The values stand in the holes of an interpolated string, so that Ask can tell them from
        // the fixed parts and escape only them. Without that, the & and # in the name would start
        // a new parameter and cut the address off.
        WebCall.Ask(m_Client.Stage.World, $"/api/find?name={"a&b=c #1"}&token={"hush"}", static _ => { });
        Assert.Equal("http://reef.invalid/api/find?name=a%26b%3Dc%20%231&token=hush", Web.Asked[^1].AbsoluteUri);
        Assert.Contains("http://reef.invalid/api/find", m_Client.Host.Lines);
        Assert.DoesNotContain(m_Client.Host.Lines, line => line.Contains("hush"));
    }

    [Fact]
    public void Nobody_hears_an_answer_after_his_end()
    {
        Answer("""{"ret":"success"}""");
        var heard = new List<string>();
        var owner = new Lifetime();
        var gone = new Lifetime();
        WebCall.Ask(owner, $"/a", answer => heard.Add(answer["ret"].Text));
        WebCall.Ask(gone, $"/b", answer => heard.Add("too late"));
        // The question is already on its way but its answer comes only with the steps below, so
        // the callback must be dropped when the answer arrives.
        gone.End();
        m_Client.Step(2);
        Assert.Equal(["success"], heard);
    }

    [Fact]
    public async Task What_a_careless_site_writes_is_read_as_far_as_it_goes()
    {
        // The second "ret" wins over the first. Numbers are read from strings too, so offers 1 and
        // 2 count. The others drop out: "free" is no number, one has no ID, 7 is no object, and -4
        // doesn't fit a uint. The lone surrogate in "half" can't be decoded and reads as empty.
        Answer(
            """
            {"ret":"fail","ret":"success","data":[{"ID":1,"Price":"600"},{"ID":"2","Price":600},{"ID":3,"Price":"free"},{"Price":1},7,{"ID":-4,"Price":1}],"half":"\ud800"}
            """
        );
        var answer = await WebCall.Ask($"/offers");
        Assert.Equal("success", answer["ret"].Text);
        Assert.Equal(
            [(1u, 600), (2u, 600)],
            answer["data"].Each(static offer => (offer["ID"].To<uint>(), offer["Price"].To<int>()))
        );
        // A missing name gives an empty node instead of an exception, so lookups can be chained,
        // and To returns the default passed to it.
        Assert.Equal(("", "", 5), (answer["half"].Text, answer["data"]["none"]["at all"].Text, answer["none"].To(5)));
    }

    /// <summary>
    /// The last case contains the word success but breaks off before the closing brace, so it
    /// mustn't be read as far as it goes.
    /// </summary>
    [Theory, InlineData("<html>busy</html>"), InlineData(""), InlineData("[]"), InlineData("""{"ret":"success" """)]
    public async Task An_answer_that_says_nothing_is_no_success(string text)
    {
        Answer(text);
        Assert.NotEqual("success", (await WebCall.Ask($"/"))["ret"].Text);
    }

    private void Answer(string text)
    {
        ServerSetting.Instance.Website = "http://reef.invalid";
        Web.Answer = _ => new WebReply(Encoding.UTF8.GetBytes(text));
    }
}
