using System.Security.Cryptography;
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>The store of the local hall. It takes play money, of which every player has enough.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "Cashier")]
public sealed class Cashier : BaseWnd, IStore
{
    [At("Name")] private readonly Label m_Name = null!;
    [At("Picture")] private readonly Sprite m_Picture = null!;
    [At("Contents")] private readonly Label m_Contents = null!;
    [At("Price")] private readonly Label m_Price = null!;
    [At("Pay")] private readonly PushButton m_Pay = null!;
    [At("Cancel")] private readonly PushButton m_Cancel = null!;
    private StoreProduct m_Product = new("", "", "", "", "");
    private TaskCompletionSource<StoreReply>? m_Payment;

    protected override PanleLayer Layer => PanleLayer.PopWnd4;

    protected override bool IsPopUp => true;

    public Task<StoreReply> Buy(StoreProduct product)
    {
        ShutDown();
        m_Product = product;
        m_Payment = new();
        var payment = m_Payment.Task;
        OpenUI(OpenUIStyle.ScaleFade);
        return payment;
    }

    /// <summary>Closes the window. If the player hasn't paid, this cancels the purchase.</summary>
    public override void ShutDown()
    {
        base.ShutDown();
        EndPayment(new(null, StringTable.Instance.GetString("Pay_Cancelled"), IsCancelled: true));
    }

    protected override void InitAndBindEvent()
    {
        m_Name.Text = m_Product.Name;
        m_Picture.Name = m_Product.Icon;
        m_Contents.Text = m_Product.Contents;
        m_Price.Text = m_Product.Price;
        m_Cancel.Clicked += OnClose;
        m_Pay.Clicked += () =>
        {
            // The random number makes each receipt unique, so that none can pay for two orders.
            var number = RandomNumberGenerator.GetHexString(16, lowercase: true);
            EndPayment(new($"play money for {m_Product.ID}, number {number}"));
            OnClose();
        };
    }

    private void EndPayment(StoreReply reply)
    {
        var payment = m_Payment;
        m_Payment = null;
        payment?.SetResult(reply);
    }
}
