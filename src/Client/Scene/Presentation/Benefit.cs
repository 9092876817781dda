using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Relief gold, for a player who can't go on: a side button that counts down, then shakes until he takes it.</summary>
public sealed class Benefit
{
    private const float Refresh = 0.2f;

    [At("Picture")] private readonly Node m_Box = null!;
    [At("Time")] private readonly Label m_TimeLabel = null!;
    [At("Sum")] private readonly Label m_BenefitNum = null!;
    private Node? m_ObjItem;
    private float m_Update, m_Shaken;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static int Left => Math.Max(0, (int)PlayerRole.Instance.RoleVip.AddAlmsSum() - Me.BeneFitCount);

    private static uint SecondsLeft =>
        FishConfig.Instance.m_RoleProtect.SecondsLeft(Me.BenefitTime, SystemTime.Instance.GetSystemTimeTotalSecond());

    /// <param name="bInscene">The lobby has no relief gold.</param>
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
        if ((m_Update -= dTime) <= 0)
        {
            m_Update = Refresh;
            Show();
        }
        Rock(dTime);
        return true;
    }

    /// <summary>He can't pay for the room's dearest shot, and nothing of his is on its way any more.</summary>
    public static bool IsPoor()
    {
        if (!FishConfig.Instance.m_TableInfo.m_TableConfig.TryGetValue(Me.GetTableTypeID(), out var table))
            return false;
        var price = LauncherSetting.Instance.LauncherDataList[0].CostOf(BulletSetting.Instance.BulletRate[table.MaxRate]);
        return Me.GetGlobel() < price && SceneRuntime.BulletMgr?.HaveBullet(SceneRuntime.MyClientSeat) == false;
    }

    /// <summary>There is some for a player whose gold has run out, at the latest when his last shot has landed.</summary>
    public static bool IsReady() => Left > 0 && SecondsLeft == 0;

    public void OnClick()
    {
        if (!IsPoor())
            Tell("BenefitGold");
        else if (Left == 0)
            Tell("BenefitCount");
        else if (SecondsLeft == 0)
        {
            NetServices.Instance.Send(NetCmdType.CMD_CL_RoleProtect, new CL_Cmd_RoleProtect());
            // He has gold at once, and the button goes a moment later.
            m_ObjItem!.Need<PushButton>().Pause(ButtonVerbs.Moment);
        }
    }

    private static void Tell(string key) => GlobalEffectMgr.Instance.ShowMessageBox(StringTable.Instance.GetString(key), MssageType.BeneFit_Msg_6, 0, 0);

    private void Show()
    {
        m_ObjItem!.Shown = Left > 0 && IsPoor();
        if (!m_ObjItem.Shown)
            return;
        m_BenefitNum.Text = $"{Left}";
        m_TimeLabel.Node.Shown = SecondsLeft > 0;
        m_TimeLabel.Text = $"{SecondsLeft}s";
    }

    private void Rock(float delta)
    {
        m_Shaken = m_TimeLabel.Node.Shown ? 0 : m_Shaken + delta;
        var way = MathF.Sin(m_Shaken * 14) * Math.Max(0, MathF.Sin(m_Shaken * 2.4f));
        m_Box.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.2f * way);
        m_Box.Scale = new(1 + 0.08f * MathF.Abs(way));
    }
}
