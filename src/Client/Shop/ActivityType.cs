namespace Dorvane.Client.Shop;

/// <summary>What a shown reward is for.</summary>
public enum ActivityType
{
    SignIn_UI,
    LevelActivity_UI,
    PayActivity_UI,
    TimeLimitActivity_UI,
}
