using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Banker;

/// <summary>List of the players without a VIP seat, except the banker; six per page.</summary>
public sealed class BankerCrowd : BankerSheet
{
    private const uint PageSize = 6;

    [At("Count")] private readonly Label m_Count = null!;
    [At("Previous")] private readonly PushButton m_Previous = null!;
    [At("Next")] private readonly PushButton m_Next = null!;
    [At("Page")] private readonly Label m_Page = null!;
    [At("List/Grid")] private readonly Grid m_List = null!;
    [At("Nobody")] private readonly Node m_Nobody = null!;
    private uint m_CurrentPage;
    private uint m_TotalPage;

    public BankerCrowd(BankerWnd window, Node node, PushButton opener)
        : base(window, node, opener)
    {
        m_Previous.Clicked += () => Turn(m_CurrentPage > 0, -1, "UOM_Brolla_FrontPage_Fail");
        m_Next.Clicked += () => Turn(m_CurrentPage + 1 < m_TotalPage, 1, "UOM_Brolla_NextPage_Fail");
        Hear<tagBankerNormalSeatInfo>(ShowPage);
    }

    public override void Open()
    {
        m_CurrentPage = 0;
        m_TotalPage = 0;
        m_Nobody.Shown = false;
        Table.OnGetNormalInfo(0);
        base.Open();
    }

    private void Turn(bool isThere, int way, string key)
    {
        if (!isThere)
        {
            GlobalHallUIMgr.Instance.Tip(key, 1);
            return;
        }
        m_CurrentPage = (uint)(m_CurrentPage + way);
        Table.OnGetNormalInfo(m_CurrentPage);
    }

    private void ShowPage(tagBankerNormalSeatInfo page)
    {
        m_TotalPage = (uint)(((ulong)page.TotalRoleSum + PageSize - 1) / PageSize);
        m_Count.Text = StringTable
            .Instance.GetString("UOM_Brolla_Normal_Sum")
            .Replace("@", $"{page.TotalRoleSum}", StringComparison.Ordinal);
        m_Page.Text = $"{m_CurrentPage + 1}/{Math.Max(1, m_TotalPage)}";
        m_Nobody.Shown = page.TotalRoleSum == 0;
        m_List.Fill([.. page.Array.TakeWhile(static guest => guest.dwUserID != 0)], (row, guest) =>
        {
            Faces.Show(row.At("Face").Need<Photo>(), guest.dwFaceID, guest.dwUserID);
            row.SetText("Name", guest.NickName);
            row.SetText("Gold", Window.Style.Gold.Write(guest.GlobelSum));
            row.SetText("Vip", guest.VipLevel > 0 ? $"v{guest.VipLevel}" : "");
        });
    }
}
