using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>Help pages: the rules, and what each level's gems pay.</summary>
[Layout("QuibRes/Prefab/UI/", "QuibHelp")]
public sealed class QuibHelp : BaseWnd
{
    [At("Tips")] private readonly Node m_Tips = null!;
    [At("Page")] private readonly Label m_Page = null!;
    [At("BtnLast")] private readonly PushButton m_Last = null!;
    [At("BtnNext")] private readonly PushButton m_Next = null!;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        var pages = new HelpPages(m_Tips.Children, m_Page, m_Last.Node);
        m_Last.Clicked += pages.Previous;
        m_Next.Clicked += pages.Next;
        foreach (var (level, config) in RoleQuib.Config.LevelMap)
            for (var gem = 0; gem < QuibStacks.Kinds; gem++)
                ShowPays(level, config, gem);
    }

    /// <summary>
    /// Shows what a gem pays in groups of four sizes: the smallest one that pays, and three more in steps of 3, up to
    /// MaxLineNum. Larger groups don't pay more.
    /// </summary>
    private void ShowPays(int level, tagQuibLevelConfig config, int gem)
    {
        var kind = QuibStacks.KindOf(level, gem);
        for (var row = 0; row < 4; row++)
        {
            var size = Math.Min(config.MiniLine + 3 * row, config.MaxLineNum);
            var rate = RoleQuib.Config.GetRewardRate((byte)level, kind, size);
            var text = FormattableString.Invariant($"{size}  [FFD24A]x{rate}[-]");
            m_Tips.SetText($"Tips{level}/Gem{gem}/Pay{row}", text);
        }
    }
}
