namespace Dorvane.Client.Shop;

// What the player's state tells the shop windows. None is built yet: whoever builds one puts it in the place of its line here.

/// <summary>The shop windows, while they are open.</summary>
public sealed class ShopRuntime(ShopLogicMgr mgr, KnapsackShopWnd bag, DaPaoShopWnd cannons, MaterailShopWnd goods, ConfirmBuyLogicUI confirm)
{
    public static ShopRuntime? Instance => null;

    public ShopLogicMgr ShopLogicMgr { get; } = mgr;

    public KnapsackShopWnd ShopUI { get; } = bag;

    public DaPaoShopWnd DaPaoShop { get; } = cannons;

    public MaterailShopWnd MaterailShop { get; } = goods;

    public ConfirmBuyLogicUI ConfirmBuyUI { get; } = confirm;
}

public abstract class ShopLogicMgr
{
    public abstract TreasurebowlLogic TreasurebowlWnd { get; }

    public abstract void UpdateUserGold();
}

public abstract class TreasurebowlLogic
{
    public abstract void ShowRectipt(uint userID, uint itemID, uint count);
}

public abstract class KnapsackShopWnd
{
    public abstract void UpdateKnapsackDate();
    public abstract void UpdateKnapsackLauncherDate();
}

public abstract class DaPaoShopWnd
{
    public abstract void UpdateDaPaoDate();
}

public abstract class MaterailShopWnd
{
    public abstract void UpdateNoticeDate();
}

public abstract class ConfirmBuyLogicUI
{
    public abstract void ShutDown();
}
