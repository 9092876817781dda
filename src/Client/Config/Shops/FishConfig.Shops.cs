using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagShopConfigMap m_ShopInfo = new();
    public tagActionMap m_ActionInfo = new();
    public tagGiffConfig m_GiffInfo = new();

    public void LoadRoleShopConfig(XElement section)
    {
        m_ShopInfo = new();
        foreach (var shop in section.Elements("Shop"))
        {
            var goods = new tagShopConfig(shop.U8("ID"));
            foreach (var item in shop.Elements("Item"))
            {
                var good = ReadGood(item);
                goods.ShopItemMap.AddUnique(item, good.ItemInde, good);
                var texts = new tagShopItemStr(
                    good.ItemInde, item.Text("ItemName"), item.Text("ItemIcon"), item.Text("ItemDec")
                );
                goods.ShopItemStrMap.Add(good.ItemInde, texts);
            }
            m_ShopInfo.ShopMap.AddUnique(shop, goods.ShopID, goods);
        }
    }

    public void LoadRoleActionConfig(XElement section)
    {
        m_ActionInfo = new() { m_MaxJoinActionSum = section.U8("MaxJoinActionSum") };
        foreach (var element in section.Elements("Action"))
        {
            var action = new tagActionConfig
            {
                ActionID = element.U8("ID"),
                BeginTime = element.Date(element.I32("BeginHour"), 0),
                LastHour = element.U16("LastHour"),
            };
            // An activity counts only one kind of event. If the table lists several, the last one is counted, with the
            // goals of all.
            foreach (var counted in element.Elements("Event"))
            {
                action.EventID = counted.U8("ID");
                action.BindParam = counted.U32("BindParam");
                action.EventMap.Fill(
                    counted.Elements("Once"),
                    static goal =>
                        new(goal.U32("ID"), goal.U32("FinishParam"), goal.U16("RewardID"), goal.Text("Common")),
                    static goal => goal.ID
                );
            }
            m_ActionInfo.m_ActionMap.AddUnique(element, action.ActionID, action);
        }
    }

    public void LoadRoleGiffConfig(XElement section) =>
        m_GiffInfo = new(
            section.U8("LimitDay"),
            section.U8("SendSumByDay"),
            section.U8("AcceptSumByDay"),
            section.U8("SendOnceUserLimitByDay"),
            section.U8("MaxUserGiffSum"),
            section.U16("RewardID")
        );

    private static tagShopItemConfig ReadGood(XElement item) =>
        new()
        {
            ItemInde = item.U8("ID"),
            ItemInfo = ReadGrant(item),
            PriceGlobel = item.U32("PriceGlobel"),
            PriceMabel = item.U32("PriceMabel"),
            PriceCurrey = item.U32("PriceCurrey"),
            ShopType = (ShopItemType)item.U8("ShopType", 0),
            IsLimit = item.Attribute("IsLimit")?.Value == "1",
            IsCanPile = item.U8("IsCanPile", 1) == 1,
            Background = item.Attribute("IsBackground")?.Value,
            IsBagShow = item.Attribute("IsBagShow")?.Value == "1",
            MaxShopNum = item.U32("MaxShopNum", uint.MaxValue),
            VipLevel = item.U32("VipLevel", 0),
            IsShowLogLight = item.Attribute("IsShowLogLight")?.Value == "1",
            TimeVec = [.. item.Elements("Time").Select(ReadPeriod)],
        };

    private static tagShopItemTimeConfig ReadPeriod(XElement time) =>
        new(time.Date(time.I32("BeginHour"), time.I32("BeginMin")), time.U16("LastHour"));
}
