namespace Dorvane.Client.Lobby;

/// <summary>What the player's state tells the lobby. Its panels are not built yet: their calls have their place here until then.</summary>
public sealed partial class HallLogicUI
{
    public void UpdateUserGold() { }
    public void UpdateUserTitle() { }
    public void UpdateFinishAchievementData() { }
    public void UpdateMyAchievemetnData() { }
    public void UpDateInfomationUserInfContent() { }
    public void UpdateInfomationTaskContent() { }
    public void UpdateTaskProgress(byte taskID) { }
    public void UpdateOnlyAchievementData(byte achievement) { }
    public void UpdateAchievementDate() { }
    public void UpdateMatchData() { }
    public void UpdateMatchSingleData(byte monthID) { }
    public void UpdateMatchPeopleNum() { }
    public void UpdateMatchRankData() { }
    public void UpdatePlayerGameDate() { }
    public void UpdateMainWindTimeBox(byte rewardID) { }

    /// <summary>The red dots of a button: 1 mail and friends, 2 ranks, 4 achievements.</summary>
    public void UpdateWarningState(byte kind) { }

    public void ShowMonthCardEft() { }
    public void HideMonthCardEft() { }
    public void DestoryCDKeyWnd() { }

    /// <summary>The player's own window: a password changed, a phone bound.</summary>
    public void ModifiedClose() { }
    public void CheckIsBindPhone() { }
}
