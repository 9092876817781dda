using System.Buffers.Binary;
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Games.Runner;

/// <summary>The player's longest run of the day, in a small file of his: the distance, and when it was stored.</summary>
public sealed class SkellanOldScore
{
    private const int Size = 8;

    private uint m_Score;
    private uint m_ScoreTime;

    /// <summary>0 as soon as the next day has begun.</summary>
    public uint oldScore => TimeOf(Now) > GameDay.At(TimeOf(m_ScoreTime)).NextRefresh ? 0 : m_Score;

    private static string FileName => string.Create(CultureInfo.InvariantCulture, $"SkellanDistance{PlayerRole.Instance.RoleMe.GetUserID()}.dat");

    private static uint Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    public void LoadOldScore() => (m_Score, m_ScoreTime) = RuntimeInfo.Instance.GetLocalFile(FileName) is { Length: >= Size } file
        ? (BinaryPrimitives.ReadUInt32LittleEndian(file), BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(4)))
        : default;

    /// <summary>A shorter run changes nothing.</summary>
    public void SaveOldScore(uint score)
    {
        if (score < oldScore)
            return;
        (m_Score, m_ScoreTime) = (score, Now);
        var file = new byte[Size];
        BinaryPrimitives.WriteUInt32LittleEndian(file, m_Score);
        BinaryPrimitives.WriteUInt32LittleEndian(file.AsSpan(4), m_ScoreTime);
        RuntimeInfo.Instance.SaveLocalFile(FileName, file);
    }

    private static DateTime TimeOf(uint second) => SystemTime.Instance.GetDateTimeByTotalSec(second);
}
