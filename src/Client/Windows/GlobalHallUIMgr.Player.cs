using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;

namespace Dorvane.Client.Windows;

/// <summary>Who the player is, and what he gets.</summary>
public sealed partial class GlobalHallUIMgr
{
    /// <summary>Faces up to this one are built in; above it, players have pictures of their own.</summary>
    public const uint LastBuiltInFace = 23;

    private const int MostGrants = 3, DepthOfMask = 9;

    private readonly Picture?[] m_HeadTextureUI = new Picture?[7];
    private readonly TipBox_0 m_TipBox_0 = new();
    private bool m_IsRewardAsked;

    /// <summary>A built-in face. There are fewer pictures than faces: some share one.</summary>
    public Picture? GetFace(uint faceID) => m_HeadTextureUI[faceID % m_HeadTextureUI.Length];

    /// <summary>Tells of up to two rewards in one box, which waits for the player however long it takes. One such wish counts in a frame.</summary>
    public void ShowTipBox_0(TipBox_0_ZiTi kind, float lifetime, ushort reward1, ushort reward2, int multiple, Action? end)
    {
        if (m_IsRewardAsked)
            return;
        m_IsRewardAsked = true;
        var rewards = FishConfig.Instance.m_RewardConfig.RewardMap;
        ushort[] ids = [reward1, reward2];
        m_TipBox_0.InitBox(kind, [.. ids.SelectMany(id => rewards.GetValueOrDefault(id)?.RewardItemVec ?? []).Take(MostGrants)], multiple, end);
    }

    /// <summary>Things that the player gets beside the table of rewards.</summary>
    public void ShowTipBox_0(TipBox_0_ZiTi kind, float lifetime, IReadOnlyList<tagItemOnce> items, Action? end) => m_TipBox_0.BoxInit(kind, items, end);

    private void LoadHeadTextTure()
    {
        for (var face = 0; face < m_HeadTextureUI.Length; face++)
            m_HeadTextureUI[face] = ResManager.Instance.LoadObject<Picture>($"GlobalWind_Head_{face}", "ExtraRes/UI/Image/HeadImage/", ResType.ExtraRes);
    }

    /// <summary>What was masked until the reward came is free again.</summary>
    private void EndRewardFrame()
    {
        if (!m_IsRewardAsked)
            return;
        m_IsRewardAsked = false;
        ShowMask(false, DepthOfMask);
    }
}
