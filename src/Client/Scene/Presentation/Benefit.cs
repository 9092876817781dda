using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Side button with relief gold for a player who has too little gold left. It counts down, then shakes until he takes
/// the gold.
/// </summary>
public sealed class Benefit
{
    private const float RefreshSeconds = 0.2f;

    [At("Picture")] private readonly Node m_Box = null!;
    [At("Time")] private readonly Label m_TimeLabel = null!;
    [At("Sum")] private readonly Label m_BenefitNum = null!;
    private Node? m_ObjItem;
    private float m_UntilRefresh;
    private float m_ShakingSeconds;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>How often the player can still take relief gold today.</summary>
    private static int TimesLeft => Math.Max(0, (int)PlayerRole.Instance.RoleVip.AddAlmsSum() - Me.BeneFitCount);

    /// <summary>Seconds until he can take it again.</summary>
    private static uint SecondsLeft =>
        FishConfig.Instance.m_RoleProtect.SecondsLeft(Me.BenefitTime, SystemTime.Instance.GetSystemTimeTotalSecond());

    /// <param name="bInscene">False in the lobby, which has no relief gold.</param>
    public void Init(Node button, bool bInscene)
    {
        m_ObjItem = bInscene ? button : null;
        button.Shown = false;
        Lookup.Bind(this, button);
    }

    /// <returns>Always true.</returns>
    public bool Update(float dTime)
    {
        if (m_ObjItem is null)
            return true;
        m_UntilRefresh -= dTime;
        if (m_UntilRefresh <= 0)
        {
            m_UntilRefresh = RefreshSeconds;
            RefreshButton();
        }
        ShakeBox(dTime);
        return true;
    }

    /// <summary>
    /// True if the player can't pay for a shot of the basic cannon at the room's highest rate, and none of his bullets
    /// or coins is in flight.
    /// </summary>
    public static bool IsPoor()
    {
        if (!FishConfig.Instance.m_TableInfo.m_TableConfig.TryGetValue(Me.GetTableTypeID(), out var table))
            return false;

        var basicCannon = LauncherSetting.Instance.LauncherDataList[0];
        var price = basicCannon.CostOf(BulletSetting.Instance.BulletRate[table.MaxRate]);
        return Me.GetGlobel() < price && SceneRuntime.BulletMgr?.HaveBullet(SceneRuntime.MyClientSeat) == false;
    }

    /// <summary>
    /// True if relief gold is left for today and the waiting time is over. A player without gold can take it once his
    /// last shot has landed.
    /// </summary>
    public static bool IsReady() => TimesLeft > 0 && SecondsLeft == 0;

    public void OnClick()
    {
        if (!IsPoor())
            ShowMessage("BenefitGold");
        else if (TimesLeft == 0)
            ShowMessage("BenefitCount");
        else if (SecondsLeft == 0) // Until then, the button shows the seconds.
        {
            NetServices.Instance.Send(NetCmdType.CMD_CL_RoleProtect, new CL_Cmd_RoleProtect());
            // The hall pays at once, but the button only disappears a moment later: ignore clicks until then.
            m_ObjItem!.Need<PushButton>().Pause(ButtonVerbs.Moment);
        }
    }

    private static void ShowMessage(string key) =>
        GlobalEffectMgr.Instance.ShowMessageBox(StringTable.Instance.GetString(key), MssageType.BeneFit_Msg_6, 0, 0);

    private void RefreshButton()
    {
        m_ObjItem!.Shown = TimesLeft > 0 && IsPoor();
        if (!m_ObjItem.Shown)
            return;
        m_BenefitNum.Text = $"{TimesLeft}";
        m_TimeLabel.Node.Shown = SecondsLeft > 0;
        m_TimeLabel.Text = $"{SecondsLeft}s";
    }

    /// <summary>Shakes the box once the waiting time is over: quickly for a while, then it rests for as long.</summary>
    private void ShakeBox(float delta)
    {
        const float mostRadians = 0.2f;
        const float mostGrowth = 0.08f;
        var isWaiting = m_TimeLabel.Node.Shown;
        m_ShakingSeconds = isWaiting ? 0 : m_ShakingSeconds + delta;

        // The slow wave is below 0 half of the time: the box rests then.
        var slowWave = MathF.Sin(m_ShakingSeconds * 2.4f);
        var quickWave = MathF.Sin(m_ShakingSeconds * 14);
        var swing = quickWave * Math.Max(0, slowWave);
        m_Box.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, mostRadians * swing);
        m_Box.Scale = new(1 + mostGrowth * MathF.Abs(swing));
    }
}
