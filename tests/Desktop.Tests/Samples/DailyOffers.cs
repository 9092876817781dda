/*
 * Registers scenes of the shop's offers, the daily sign-in and the hall's news. Own and Fund give
 * the player a month card or a fund, with times counted from one fixed moment that SetClock also
 * gives to the client. Windows that show web content need Visit first, which routes the client's
 * requests to a local hall; Browse combines it with Fund and loads both news lists. Most steps
 * work on the client's singletons, so the data has to be there before a window reads it.
 */
using System.Net;
using System.Text;
using System.Web;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Activities;
using Dorvane.Client.Lobby.SignIn;
using Dorvane.Client.Lobby.SystemNotice;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Shop.Funds;
using Dorvane.Client.Shop.MonthCards;
using Dorvane.Client.Shop.Promotions;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Web;

namespace Dorvane.Desktop.Tests.Samples;

/// <summary>The hall's daily offers.</summary>
internal sealed class DailyOffers : Sample
{
    /// <summary>
    /// The moment that card, fund and registration times are counted from. SetClock gives the
    /// client the same one, so the remaining days stay the same whenever the scenes run.
    /// </summary>
    private static readonly DateTime m_Now = new(2026, 5, 18, 12, 0, 0);

    public DailyOffers()
    {
        Prepare<MonthCardLogicUI>(_ => Own(card: 2, until: m_Now.AddDays(12)));
        Scene("MonthCardsNew", () =>
        {
            Shop.Offer();
            GlobalHallUIMgr.Instance.ShowMonthCardWnd();
        });
        Prepare<Hall_FishFunds>(_ => Fund(m_Now.AddDays(-3), 0b0011));
        Scene("FundNew", () =>
        {
            Fund(null, 0);
            GlobalHallUIMgr.Instance.ShowFishFundsWnd();
        });
        Prepare<HallLogicUI_PromotionActivity>(_ =>
        {
            Shop.Offer();
            PlayerRole.Instance.ShopManager.RechargeStatisticsList[16] = new(
                16,
                4,
                1,
                SystemTime.Instance.GetSystemDateTime
            );
        });
        Prepare<ShopRechargeUI>(window =>
        {
            Shop.Offer();
            Visit();
            window.ShowRechargeWnd(10);
        });
        // The mask has 17 digits, with bits 0, 3, 8 and 11 clear and the other 13 set. The event
        // is sent after the data is stored, so whoever handles it can read the new mask.
        Fill<HallLoinUI_SignIn>(_ =>
        {
            SetClock();
            PlayerRole.Instance.RoleMe.SetCheckData(0b1_1111_0110_1111_0110);
            MsgEventHandle.HandleMsg(new tagCheckChangeEvent());
        });
        Prepare<HallLoginUI_Activity>(_ => Browse());
        Scene("Notices", () =>
        {
            Browse();
            var window = new HallLoginUI_Activity();
            window.OpenUI(OpenUIStyle.None);
            RunningClient.Current.Stage.Find("GameNoticeBtn")!.Need<Engine.Widgets.PushButton>().Click();
        });
        // Visit must come before the request, as it installs the code that answers it. The
        // callback can't await, so it blocks until the reply is there and Info can read it.
        Prepare<HallLoginUI_SystemNotice>(window =>
        {
            Play();
            Visit();
            window.Info.Read(
                WebCall.Ask($"/api/notice/update?lang={StringTable.Instance.GetLanguage()}").GetAwaiter().GetResult()
            );
        });
    }

    private static void Own(byte card, DateTime until)
    {
        Shop.Offer();
        SetClock();
        PlayerRole.Instance.RoleMe.SetMonthCardID(card);
        PlayerRole.Instance.RoleMe.SetMonthCardEndTime(SystemTime.Instance.GetTimeTotalSecond(until));
    }

    /// <summary>
    /// A null purchase time is sent as 0, which is how FundNew shows a fund not yet bought.
    /// Otherwise registration lies 5 days back and the purchase 3 days back, so the purchase
    /// follows registration by two days. The bits of taken go into dwFundData unchanged.
    /// </summary>
    private static void Fund(DateTime? bought, uint taken)
    {
        Shop.Offer();
        SetClock();
        PlayerRole.Instance.RoleFunds.HandleCmd(
            Command(NetCmdType.CMD_LC_LoadFundData, new LC_Pkt_LoadFundData
            {
                dwFundData = taken,
                tmFundTime = bought is { } time ? SystemTime.Instance.GetTimeTotalSecond(time) : 0,
                tmRegisterTime = SystemTime.Instance.GetTimeTotalSecond(m_Now.AddDays(-5)),
            })
        );
    }

    private static void Browse()
    {
        Fund(null, 0);
        Visit();
        SiteNews.Instance.LoadActivityList(
            WebCall.Ask($"/api/notice/activity?lang={StringTable.Instance.GetLanguage()}").GetAwaiter().GetResult()
        );
        SiteNews.Instance.LoadNoticeList(
            WebCall.Ask($"/api/notice/notice?lang={StringTable.Instance.GetLanguage()}").GetAwaiter().GetResult()
        );
    }

    private static NetCmdBase Command(NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        return cmd;
    }

    /// <summary>
    /// The year is passed as an offset from 2000 because it has to fit a byte: 2026 becomes 26,
    /// while a direct cast would wrap to 234.
    /// </summary>
    private static void SetClock() =>
        SystemTime.Instance.SetSystemTime(
            (byte)(m_Now.Year - 2000),
            (byte)m_Now.Month,
            (byte)m_Now.Day,
            (byte)m_Now.Hour,
            (byte)m_Now.Minute,
            (byte)m_Now.Second
        );

    /// <summary>Lets the local hall's web site answer the client's requests, including those for pictures.</summary>
    private static void Visit()
    {
        ServerSetting.Instance.Website = "http://hall";
        var host = RunningClient.Current.Host;
        ((ScriptedWeb)host.Web).Answer = address =>
        {
            using var hall = LocalHall.Hall.Still(host);
            // A repeated name gives one key with its values joined by commas, so the dictionary
            // sees no duplicates. Each part of the query needs a name, as a bare word yields a
            // null key, which ToDictionary rejects.
            var values = HttpUtility.ParseQueryString(address.Query);
            var call = new Question(
                address.AbsolutePath,
                values.AllKeys.ToDictionary(key => key!, key => values[key]!),
                IPAddress.Loopback
            )
            {
                Site = "http://hall",
            };
            byte[]? answer = null;
            hall.Do(() =>
            {
                // Pages come first. If there is none, the path is looked up as a published file
                // without its leading slash, so "/a/b.png" becomes "a/b.png". If that gives null
                // too, the client gets a failed reply with 404.
                var page = hall.Answer(call);
                answer = page is null ? hall.Publish(call.Path.TrimStart('/')) : Encoding.UTF8.GetBytes(page);
            });
            hall.Pass();
            return answer is null ? WebReply.Failed("404") : new(answer);
        };
    }
}
