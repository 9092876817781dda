using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>Shows the banker and his gold, with the buttons to open the queue and to stop being the banker.</summary>
public sealed class BankerChair : BankerPart
{
    [At("Face")] private readonly Photo m_Face = null!;
    [At("Name")] private readonly Label m_Name = null!;
    [At("Name/Gold")] private readonly Label m_Gold = null!;
    [At("System")] private readonly Node m_System = null!;
    [At("Queue")] private readonly PushButton m_Queue = null!;
    [At("GiveUp")] private readonly PushButton m_GiveUp = null!;
    [At("Vip")] private readonly Label m_Vip = null!;

    /// <summary>User ID of the banker that <see cref="m_GoldAtLastGain"/> belongs to.</summary>
    private uint m_ShownUser;

    /// <summary>The banker's gold when his gain was last shown or, before that, when he was first seen.</summary>
    private uint m_GoldAtLastGain;

    public BankerChair(BankerWnd window, Node node)
        : base(window, node)
    {
        m_GiveUp.Clicked += () => Window.AskHall(Table.OnRoleCanelBanker);
        News.Instance.Hear<tagRoleVipChangeEvent>(node, _ => Show());
        Hear<tagBankerUserChange>(_ => Show(tellsGain: Window.TellsBankerGain));
        Hear<tagBankerListChange>(_ => ShowButtons());
        Hear<tagBankerStatesChange>(_ =>
        {
            if (Table.TableStates == TableStates.Begin)
                Show();
        });
    }

    /// <summary>The button that opens the queue.</summary>
    public PushButton Queue => m_Queue;

    public override void Show() => Show(tellsGain: false);

    public override void DisableButtonsUntil(Request answer) => m_GiveUp.Await(answer);

    /// <summary>Shows the banker as he is now, unless <see cref="BankerWnd.HidesNewBanker"/> is true.</summary>
    /// <param name="tellsGain">True to show also how much gold he has won or lost since his gain was last shown. For a
    /// new banker there is nothing to show yet.</param>
    public void Show(bool tellsGain)
    {
        var banker = Table.TableBankerUserInfo;
        if (banker.dwUserID != m_ShownUser)
        {
            m_ShownUser = banker.dwUserID;
            m_GoldAtLastGain = banker.GlobelSum;
        }
        if (Window.HidesNewBanker)
            return;

        var isSystem = Table.IsSystemBanker;
        m_Face.Node.Shown = !isSystem;
        m_Name.Node.Shown = !isSystem;
        m_System.Shown = isSystem;
        m_Vip.Node.Shown = !isSystem && BankerWnd.LevelOf(banker) > 0;
        ShowButtons();
        if (isSystem)
            return;

        Faces.Show(m_Face, banker.dwFaceID, banker.dwUserID);
        m_Name.Text = Window.Style.Cut(banker.NickName);
        m_Gold.Text = Window.Style.Gold.Write(banker.GlobelSum);
        m_Vip.Text = $"v{BankerWnd.LevelOf(banker)}";
        if (!tellsGain || banker.GlobelSum == m_GoldAtLastGain)
            return;
        Window.ShowBankerGain((long)banker.GlobelSum - m_GoldAtLastGain);
        m_GoldAtLastGain = banker.GlobelSum;
    }

    private void ShowButtons()
    {
        m_Queue.Node.Shown = !Table.IsBanker;
        m_GiveUp.Node.Shown = Table.IsBanker;
    }
}
