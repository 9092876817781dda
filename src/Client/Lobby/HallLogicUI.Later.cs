namespace Dorvane.Client.Lobby;

/// <summary>What the player's state tells the lobby. Its panels are not built yet: their calls have their place here until then.</summary>
public sealed partial class HallLogicUI
{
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

    public void ShowMonthCardEft() { }
    public void HideMonthCardEft() { }
    public void DestoryCDKeyWnd() { }

    /// <summary>The player's own window: a password changed, a phone bound.</summary>
    public void ModifiedClose() { }
    public void CheckIsBindPhone() { }
}
