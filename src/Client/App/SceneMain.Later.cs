namespace Dorvane.Client.App;

/// <summary>The lists of the web site. Their features are not built yet: the replies have their place here until then.</summary>
public partial class SceneMain
{
    public void LoadRrechargeList(string reply) { }
    public void LoadRechargeStatistics(string reply) { }
    public void LoadActivityList(string reply) { }
    public void LoadNoticeList(string reply) { }
    public void LoadShopNumList(string reply) { }
}
