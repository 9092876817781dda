namespace Dorvane.Client.Config;

/// <summary>An offer that players pay for with real money.</summary>
public sealed record tagFishRechargeInfo(uint ID, float Price, uint AddMoney, PayType m_paytype)
{
    public bool IsAddGlobel() => m_paytype == PayType.Gold;

    public bool IsAddCurrcey() => m_paytype == PayType.Diamond;
}
