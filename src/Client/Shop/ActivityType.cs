namespace Dorvane.Client.Shop;

/// <summary>The kind of activity that a shown reward belongs to.</summary>
public enum ActivityType
{
    SignIn_UI,
    LevelActivity_UI,
    PayActivity_UI,
    TimeLimitActivity_UI,
}
