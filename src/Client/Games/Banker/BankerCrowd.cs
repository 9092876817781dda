/*
 * Pages through a table's guests on demand, with one request to the hall per page. Opening the
 * sheet or pressing a page button calls Table.OnGetNormalInfo; the answer arrives as
 * tagBankerNormalSeatInfo, and only then does ShowPage fill the rows, the total and the page
 * label. Both steps share m_CurrentPage, which already names the requested page, and m_PageCount,
 * which comes from the last answer.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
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
    /// <summary>
    /// Stays 0 from opening until the first answer, so Next only gives a tip in that time.
    /// </summary>
    private uint m_PageCount;

    public BankerCrowd(BankerWnd window, Node node, PushButton opener)
        : base(window, node, opener)
    {
        m_Previous.Clicked += ShowPreviousPage;
        m_Next.Clicked += ShowNextPage;
        Hear<tagBankerNormalSeatInfo>(ShowPage);
    }

    public override void Open()
    {
        m_CurrentPage = 0;
        m_PageCount = 0;
        m_Nobody.Shown = false;
        Table.OnGetNormalInfo(0);
        base.Open();
    }

    private void ShowPreviousPage()
    {
        if (m_CurrentPage > 0)
            RequestPage(m_CurrentPage - 1);
        else
            GlobalHallUIMgr.Instance.Tip("UOM_Brolla_FrontPage_Fail", 1);
    }

    private void ShowNextPage()
    {
        // The addition keeps this right for a page count of 0: m_PageCount - 1 would wrap to
        // 4294967295 and let the request through.
        if (m_CurrentPage + 1 < m_PageCount)
            RequestPage(m_CurrentPage + 1);
        else
            GlobalHallUIMgr.Instance.Tip("UOM_Brolla_NextPage_Fail", 1);
    }

    private void RequestPage(uint page)
    {
        // Set before the answer arrives, so with three pages, two quick clicks on Next from page 0
        // request pages 1 and 2, not page 1 twice.
        m_CurrentPage = page;
        Table.OnGetNormalInfo(page);
    }

    private void ShowPage(tagBankerNormalSeatInfo page)
    {
        // Rounded up: the last page may have room left.
        m_PageCount = (uint)(((ulong)page.TotalRoleSum + PageSize - 1) / PageSize);
        var template = StringTable.Instance.GetString("UOM_Brolla_Normal_Sum");
        m_Count.Text = template.Replace("@", $"{page.TotalRoleSum}", StringComparison.Ordinal);
        // Pages count from 0 in the code and from 1 on the label; without guests it reads 1/1, not
        // 1/0.
        m_Page.Text = $"{m_CurrentPage + 1}/{Math.Max(1, m_PageCount)}";
        m_Nobody.Shown = page.TotalRoleSum == 0;
        // The first entry with user ID 0 ends the list, even if the array is longer.
        var guests = page.Array.TakeWhile(static guest => guest.dwUserID != 0);
        m_List.Fill([.. guests], ShowGuest);
    }

    private void ShowGuest(Node row, BankerRoleInfo guest)
    {
        Faces.Show(row.At("Face").Need<Photo>(), guest.dwFaceID, guest.dwUserID);
        row.SetText("Name", guest.NickName);
        row.SetText("Gold", Window.Style.Gold.Write(guest.GlobelSum));
        row.SetText("Vip", guest.VipLevel > 0 ? $"v{guest.VipLevel}" : "");
    }
}
