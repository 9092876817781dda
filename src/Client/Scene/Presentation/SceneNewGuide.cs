using System.Buffers.Binary;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Small window that counts down the time of a lent cannon. When a reward lends the player a cannon, the client
/// switches to it at once. A file remembers the lent cannon and its player. These are the steps:
/// <list type="number">
/// <item>A new level's reward lends the player a cannon. <see cref="SetLauncherGuide"/> saves this in the file and
/// requests the cannon, but the hall hasn't lent it yet.</item>
/// <item>The hall lends the cannon and sends which ones the player may use now, which calls
/// <see cref="CheckIsLauncherGuide"/>. When a room opens, the steps begin here, with the cannon from the file.</item>
/// <item>If the player's bag hasn't arrived yet, the count-down waits for it: it holds the remaining time.</item>
/// <item><see cref="ShowLaunchCountDown"/> starts the count-down, and a cannon that was just lent is requested
/// again.</item>
/// </list>
/// </summary>
[Layout("SceneRes/UI/", "NewGuide0")]
public sealed class SceneNewGuide : BaseWnd
{
    /// <summary>Size of the file: the cannon (1 byte), the reward that lent it (4) and the player's ID (4).</summary>
    private const int FileSize = 9;

    /// <summary>Number of kinds of cannons.</summary>
    private const int Kinds = 5;

    [At("0/Icon")] private readonly Sprite m_ItemIcon = null!;
    [At("0/Time")] private readonly Gauge m_TimeProgress = null!;
    private readonly Lifetime m_Life = new();

    /// <summary>True while the count-down waits for the player's bag.</summary>
    private bool m_IsBagAwaited;

    /// <summary>True until the client has switched to a cannon that was just lent.</summary>
    private bool m_IsNew;

    /// <summary>ID of the reward that lent the cannon; 0 if none is lent.</summary>
    private uint m_RewardGuide;
    private float m_LentSeconds;
    private float m_SecondsLeft;

    public byte LaunchType { get; private set; }

    protected override PanleLayer Layer => PanleLayer.None;

    private static RoleLauncher Cannons => PlayerRole.Instance.RoleLauncher;

    /// <summary>
    /// Starts to listen for lent cannons, and restores one from the file. Also requests the player's bag, which holds
    /// the cannon's remaining time.
    /// </summary>
    public void InitObj()
    {
        ResManager.Instance.LoadLayout(GetType());
        var news = News.Instance;
        news.Hear<tagRoleLevelChangeEvent>(m_Life, e => SetLauncherGuide(e.RewardID));
        news.Hear<tagLauncherDataChangeEvent>(m_Life, _ => CheckIsLauncherGuide());
        news.Hear<tagItemChangeEvent>(m_Life, _ => ShowLaunchCountDown(true));
        CheckIsLauncherGuide();
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        m_SecondsLeft -= delta;
        m_TimeProgress.Value = m_SecondsLeft / m_LentSeconds;
        if (m_SecondsLeft <= 0)
            DestorySelf();
    }

    /// <summary>Closes the window and stops listening, but keeps the file for the next visit.</summary>
    public override void ShutDown()
    {
        m_Life.End();
        base.ShutDown();
    }

    /// <summary>
    /// Returns the cannon that a reward lends for a time. Only the reward's first item that the tables know counts:
    /// null if it is no such cannon, or the player can already use it.
    /// </summary>
    public static byte? LentBy(ushort rewardID)
    {
        var reward = FishConfig.Instance.GetRewardOnceByID(rewardID);
        if (reward is null)
            return null;

        var items = FishConfig.Instance.m_ItemInfo.m_ItemMap;
        var lent = reward.RewardItemVec.FirstOrDefault(grant => items.ContainsKey(grant.ItemID));
        var isKnown = lent.ItemID != 0; // 0 if the tables know none of the items
        if (!isKnown)
            return null;

        var isForATime = lent.LastMin > 0;
        if (!isForATime)
            return null;

        var kind = Array.FindIndex(LauncherSetting.Instance.LauncherDataList, cannon => cannon.nItemid == lent.ItemID);
        if (kind is < 0 or >= Kinds)
            return null;

        return Cannons.IsCanUseLauncher((byte)kind) ? null : (byte)kind;
    }

    public void SetLauncherGuide(ushort rewardID)
    {
        if (LentBy(rewardID) is not { } kind)
            return;
        LaunchType = kind;
        m_RewardGuide = rewardID;
        m_IsNew = true;
        SaveGuide();
        SceneRuntime.SceneLogic?.ChangeDestLauncher(LaunchType);
    }

    public void CheckIsLauncherGuide()
    {
        var hasBag = PlayerRole.Instance.ItemManager.GetAllItemMap() is not null;
        if (!LoadGuide())
            m_RewardGuide = 0;
        m_IsBagAwaited = m_RewardGuide != 0 && !hasBag;
        if (hasBag)
            ShowLaunchCountDown(false);
    }

    /// <summary>
    /// Opens the window and starts the count-down, if a cannon is lent. Closes it if there is no time to count.
    /// </summary>
    /// <param name="bItemChange">True if called because the bag has changed: then it only matters if this window waits
    /// for the bag.</param>
    public void ShowLaunchCountDown(bool bItemChange)
    {
        var isLent = m_RewardGuide != 0;
        var isIrrelevant = bItemChange && !m_IsBagAwaited;
        if (!isLent || isIrrelevant)
            return;

        m_IsBagAwaited = false;
        // There is no time if the player has lost the cannon, or now has it for ever.
        var hasTime = Cannons.GetLauncherEndTime(LaunchType, out var seconds) && seconds > 0;
        if (!hasTime)
        {
            DestorySelf();
            return;
        }

        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        StartCountDown(seconds);
        RequestNewCannon();
        SaveGuide();
    }

    protected override void InitAndBindEvent() { }

    private void StartCountDown(uint seconds)
    {
        var itemID = LauncherSetting.Instance.LauncherDataList[LaunchType].nItemid;
        m_SecondsLeft = seconds;
        // The gauge is full at the time for which the reward lent the cannon or, if the tables don't say, at the time
        // that is left now.
        m_LentSeconds = FindLentSeconds(itemID) ?? seconds;
        m_ItemIcon.Name = FishConfig.Instance.m_ItemInfo.m_ItemMap[itemID].ItemIcon;
    }

    /// <summary>
    /// Returns for how many seconds the reward lent the cannon; null if the reward doesn't contain the cannon's item.
    /// If it contains several, the last one counts.
    /// </summary>
    private uint? FindLentSeconds(uint itemID)
    {
        uint? seconds = null;
        var reward = FishConfig.Instance.GetRewardOnceByID((ushort)m_RewardGuide);
        foreach (var grant in reward?.RewardItemVec ?? [])
            if (grant.ItemID == itemID)
                seconds = grant.LastMin * 60;
        return seconds;
    }

    /// <summary>
    /// Requests a cannon that was just lent once more: the first request came before the hall had lent it. Not repeated
    /// later, since the player may have chosen another cannon.
    /// </summary>
    private void RequestNewCannon()
    {
        if (m_IsNew)
            SceneRuntime.SceneLogic?.ChangeDestLauncher(LaunchType);
        m_IsNew = false;
    }

    private void DestorySelf()
    {
        m_RewardGuide = 0;
        LaunchType = 0;
        SaveGuide();
        base.ShutDown();
    }

    /// <returns>False if the file has no valid record of this player.</returns>
    private bool LoadGuide()
    {
        var file = RuntimeInfo.Instance.GetLocalFile(RuntimeInfo.Instance.GetNewGuideFileName());
        if (file is not { Length: FileSize })
            return false;

        var cannon = file[0];
        var userID = BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(5));
        if (userID != PlayerRole.Instance.RoleMe.GetUserID() || cannon >= Kinds)
            return false;

        LaunchType = cannon;
        m_RewardGuide = BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(1));
        return true;
    }

    private void SaveGuide()
    {
        Span<byte> file = stackalloc byte[FileSize];
        file[0] = LaunchType;
        BinaryPrimitives.WriteUInt32LittleEndian(file[1..], m_RewardGuide);
        BinaryPrimitives.WriteUInt32LittleEndian(file[5..], PlayerRole.Instance.RoleMe.GetUserID());
        RuntimeInfo.Instance.SaveLocalFile(RuntimeInfo.Instance.GetNewGuideFileName(), file);
    }
}
