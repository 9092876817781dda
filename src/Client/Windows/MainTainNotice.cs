/*
 * Starts three coroutines in GlobalInit: one loads the maintenance notice, one the public IP
 * address, and the third loads scrolling texts in an endless loop. Update, which depends on being
 * called in every frame, works on the same list that the loop replaces, and hands texts that are
 * due to GlobalHallUIMgr. LastShowTime links the two: QueueDue sets it, and ReadLine carries it
 * over to the new list. The maintenance notice is only evaluated when IsHaveNotice or IsShwoNotice
 * is called.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Notices that the operators publish on the web site: of server maintenance, and texts that scroll across the screen.
/// </summary>
public sealed class MainTainNotice : Singleton<MainTainNotice>
{
    private const float SecondsToFirstLoad = 15;
    private const float SecondsBetweenLoads = 30;
    private const float SecondsBetweenPasses = 60;

    /// <summary>
    /// Replaced as a whole by each successful load and thinned out by QueueDue, so don't keep an
    /// item across loads: the next list holds new objects.
    /// </summary>
    private List<HorseLampItemInfo> m_HorseLampList = [];
    private MainNotice? m_MainNotice;
    /// <summary>
    /// Seconds until the next pass. It starts at 0, so the first frame in the hall or a scene makes
    /// a pass at once; in other states it stands still.
    /// </summary>
    private float m_RepeatTimes;

    public IReadOnlyList<HorseLampItemInfo> HorseLampList => m_HorseLampList;

    private static TimeProvider Clock => RunningClient.Current.Host.Clock;

    /// <summary>
    /// Call this only once, since the loop for the scrolling texts never ends and a second call
    /// would add another one.
    /// </summary>
    public void GlobalInit()
    {
        RunningClient.Current.StartInnerCoroutine(ToGetServerInfo());
        RunningClient.Current.StartInnerCoroutine(GetIpAddress());
        RunningClient.Current.StartInnerCoroutine(LoadHorselampFromWeb());
    }

    /// <summary>Returns true during maintenance, and then also shows the notice to the player.</summary>
    public bool IsShwoNotice()
    {
        if (!IsHaveNotice())
            return false;
        var text = m_MainNotice!.m_NoticeStr;
        GlobalEffectMgr.Instance.ShowMessageBox(text, MssageType.SystemNotice, roomId: 0, exData: 0);
        return true;
    }

    public bool IsHaveNotice()
    {
        var now = Clock.GetLocalNow().DateTime;
        // Both limits are exclusive, and without a loaded notice the result is false.
        return m_MainNotice is { } notice && notice.StartTime < now && now < notice.EndTime;
    }

    /// <summary>
    /// Called in every frame. While the player is logged on, queues the scrolling texts that are due, once a minute.
    /// </summary>
    public void Update(float delta)
    {
        if (LogicManager.Instance.ActiveLogicType is not (LogicType.LOGIC_HALL or LogicType.LOGIC_SCENE))
            return;
        m_RepeatTimes -= delta;
        if (m_RepeatTimes > 0)
            return;
        m_RepeatTimes = SecondsBetweenPasses;
        var now = Clock.GetLocalNow().DateTime;
        QueueDue(SystemTime.Instance.GetTimeTotalSecond(now));
    }

    private void QueueDue(uint now)
    {
        // This also drops texts whose start is still ahead; they can only come back with a later
        // load.
        m_HorseLampList.RemoveAll(item => item.StartTime >= now || now >= item.EndTime);
        foreach (var item in m_HorseLampList)
        {
            // With a RepeatTime of 300 and a last showing at 1000, the text is due from 1300 on,
            // but waits for the next pass. A LastShowTime of 0 makes the difference huge, so a new
            // text is due in its first pass.
            var isDue = item.RepeatTime != 0 && now - item.LastShowTime >= item.RepeatTime;
            if (!isDue)
                continue;
            GlobalHallUIMgr.Instance.AddNoticeToFirst(new() { StrNotic = item.Content });
            item.LastShowTime = now;
        }
    }

    private IEnumerable<Wait> ToGetServerInfo()
    {
        var request = WebCall.Ask($"/api/notice/maintian?channelID=3");
        yield return Wait.For(request);
        var notice = request.GetAwaiter().GetResult().Data;
        var begin = notice["BeginTime"].To<DateTime>(default);
        // Without a begin time there is no notice, and m_MainNotice stays null.
        if (begin == default)
            yield break;
        var end = notice["EndTime"].To<DateTime>(default);
        m_MainNotice = new(begin, end, notice["Content"].Text);
    }

    /// <summary>Asks the web site for the client's public IP address.</summary>
    private static IEnumerable<Wait> GetIpAddress()
    {
        if (Utility.ExternalIP.Length > 0)
            yield break;
        var request = WebCall.Fetch(ServerSetting.Instance.Website_Original + "/api/normal/getip");
        yield return Wait.For(request);
        var answer = request.GetAwaiter().GetResult();
        if (answer.Error is null)
            Utility.ExternalIP = answer.Text;
    }

    private IEnumerable<Wait> LoadHorselampFromWeb()
    {
        yield return Wait.Seconds(SecondsToFirstLoad);
        var highestID = 0;
        while (true)
        {
            var request = WebCall.Ask($"/api/notice/horselamp?channelID=3&id={highestID}");
            yield return Wait.For(request);
            var answer = request.GetAwaiter().GetResult();
            var lines = answer["data"];
            if (lines.IsThere)
            {
                // ReadLine searches the old list, so that one must stay in the field until all
                // lines are read. If the answer has no data, the old list remains in use.
                m_HorseLampList = lines.Each(ReadLine);
                foreach (var item in m_HorseLampList)
                    highestID = Math.Max(highestID, item.ID);
            }
            yield return Wait.Seconds(SecondsBetweenLoads);
        }
    }

    private HorseLampItemInfo ReadLine(WebData line)
    {
        var id = line["ID"].To<int>();
        var known = m_HorseLampList.Find(item => item.ID == id);
        return new()
        {
            ID = id,
            Content = StringTable.Instance.GetString("SystemHorseLampNotice", line["Content"].Text),
            StartTime = SystemTime.Instance.GetTimeTotalSecond(line["BeginTime"].To<DateTime>()),
            EndTime = SystemTime.Instance.GetTimeTotalSecond(line["EndTime"].To<DateTime>()),
            RepeatTime = line["RepeatTime"].To<uint>(),
            // Keeps the time when this client last showed the text. The site sends the same texts again on each load,
            // and doesn't know that time.
            LastShowTime = known?.LastShowTime ?? 0,
        };
    }
}
