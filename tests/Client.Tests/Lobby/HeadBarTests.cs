/*
 * Checks the bar that shows the player's name, level, picture and experience, and in its other
 * forms a contest's score or the delay of shots. The constructor hands m_Player to the role, and
 * the tests then change that same object, so it is the state that they share with the bar.
 * ShowHead builds the bar, and a tagRoleChangeEvent makes an open bar read the record again. The
 * results are read from the widgets below HeadWind, while the countdown is tested as a plain
 * function.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Lobby;

public class HeadBarTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();
    /// <summary>
    /// The role must keep this very object and not a copy: tests change it after the constructor
    /// has run, and one reads a corrected face ID back from it.
    /// </summary>
    private readonly tagRoleInfo m_Player = new()
    {
        NickName = "Nemo",
        wLevel = 3,
        GameID = 100,
        bGender = true,
    };

    public HeadBarTests() => PlayerRole.Instance.RoleMe.SetRoleInfo(m_Player);

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void The_bar_follows_the_player_until_it_closes()
    {
        Windows.ShowHead(HeadStatue.Head_Normal);
        // The label is fetched while the bar is open, so that its text can still be read after
        // CloseHead.
        var name = Of<Label>("Player/Name");
        m_Player.NickName = "Dory";
        m_Player.VipLevel = 5;
        MsgEventHandle.HandleMsg(new tagRoleChangeEvent());
        Assert.Equal(["Dory", "LV  3", "v5"], m_Client.Player.Texts("HeadWind"));

        // The player's record changes with every shot, so a closed bar must stop updating itself.
        Windows.CloseHead();
        m_Player.NickName = "Marlin";
        MsgEventHandle.HandleMsg(new tagRoleChangeEvent());
        Assert.Equal("Dory", name.Text);
    }

    [Fact]
    public void A_contest_takes_the_players_place_and_gives_it_back()
    {
        PlayerRole.Instance.RoleMe.SetMonthInfo(new() { bMonthID = 1, dwMonthScore = 4200, dwIndex = 1 });
        Windows.ShowHead(HeadStatue.Head_Contest);
        Assert.Contains("4,200", m_Client.Player.Texts("HeadWind"));
        Assert.DoesNotContain("Nemo", m_Client.Player.Texts("HeadWind"));

        Windows.ShowHead(HeadStatue.Head_Normal);
        Assert.Equal(["Nemo", "LV  3"], m_Client.Player.Texts("HeadWind"));
    }

    /// <summary>
    /// Uploaded avatars are switched off here. An avatar ID above 23 is then replaced by a built-in one, permanently.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 5)]
    [InlineData(23, 23, 23)]
    [InlineData(30, 4, 4)]
    public void Every_face_has_a_picture(uint face, uint shown, uint stored)
    {
        ServerSetting.Instance.ShowSystem = 0;
        m_Player.dwFaceID = face;
        // For face 30 the bar must show picture 4 and also write 4 into m_Player. Faces up to 23
        // stay as they are.
        Windows.ShowHead(HeadStatue.Head_Normal);
        Assert.NotNull(Of<Photo>("Player/Face/Picture").Picture);
        Assert.Same(Faces.Of(shown), Of<Photo>("Player/Face/Picture").Picture);
        Assert.Equal(stored, m_Player.dwFaceID);
    }

    [Theory]
    [InlineData(0, 25, 0.25f)]
    [InlineData(1, 25, 1)] // By the table, this level needs no experience.
    [InlineData(2, 0, 1)] // The last level.
    [InlineData(9, 0, 1)]
    public void The_bar_fills_towards_the_next_level(ushort level, uint exp, float share)
    {
        // The entries are totals, so a level needs the difference to the next one. Level 0 needs
        // 100 - 0, and 25 of that is 0.25. Level 1 needs 100 - 100 = 0, which must give a full bar
        // and no division by zero. Levels 2 and 9 have no next entry and are full too.
        Experience.Instance.Exp = [0, 100, 100];
        m_Player.wLevel = level;
        m_Player.dwExp = exp;
        Windows.ShowHead(HeadStatue.Head_Normal);
        Assert.Equal(share, Of<Gauge>("Player/Exp").Value);
    }

    [Fact]
    public void A_fish_room_shows_how_long_shots_take()
    {
        PlayerRole.Instance.RoleMe.SetSeat(0);
        Windows.ShowHead(HeadStatue.Head_Normal);
        (uint, string, int)[] delays =
            [(70, "70ms", 0), (71, "71ms", 1), (130, "130ms", 1), (131, "131ms", 2), (2500, "999ms", 2)];
        // The values lie on both sides of each limit: up to 70 is signal 0, up to 130 is signal 1,
        // and more is signal 2. The text stops at 999ms. Each sample must show at once and
        // unmixed, since an average with the ones before it would give another number.
        foreach (var (milliseconds, text, signal) in delays)
        {
            BulletTime.Instance.AddTime(milliseconds);
            m_Client.Step();
            Assert.Equal([text], m_Client.Player.Texts("HeadWind/Delay"));
            Assert.Equal($"Game_Delayed{signal}", Of<Sprite>("Delay/Signal").Name);
        }
    }

    [Theory]
    [InlineData(1, 2, 3, "01:02:03")]
    [InlineData(27, 0, 0, "27:00:00")]
    [InlineData(0, 0, -1, "00:00:00")]
    public void A_round_counts_down_to_its_last_minute(int hours, int minutes, int seconds, string text)
    {
        // The end is given 59 seconds late, yet 01:02:03 comes out unchanged, so the seconds of
        // the end don't count. Hours run past 24 instead of becoming days. One second after the
        // full minute the result stays at zero and doesn't turn negative.
        var end = new DateTime(2026, 5, 1, 20, 30, 0);
        Assert.Equal(text, HeadContest.GetEndTime(end.AddSeconds(59), end - new TimeSpan(hours, minutes, seconds)));
    }

    private T Of<T>(string path)
        where T : Widget => m_Client.Player.Find("HeadWind/" + path).Need<T>();
}
