using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby.Notices;

/// <summary>
/// Writes the notices about big wins and losses in this hall, and decides how long each waits until its game has shown
/// the result.
/// </summary>
public sealed class WinNews(Random chance)
{
    /// <summary>
    /// Value of <see cref="PlayerHasWon.Kind"/> for a red packet from a room's lottery. In a fish room, all other
    /// values are kinds of fish.
    /// </summary>
    public const ushort RoomLottery = 10_000;

    private const byte LastRoom = 3;
    private const byte CardTable = 200;
    private const byte CarRace = 201;
    private const byte GemGame = 202;
    private const byte AnimalWheel = 205;
    private const byte OceanSlot = 206;
    private const int PhrasesInRooms = 3;
    private const int PhrasesInGames = 5;

    private static FishConfig Config => FishConfig.Instance;

    /// <summary>
    /// The notice's text, and the seconds to wait before it is shown. Null if the client doesn't know the game, the
    /// room or what was won: newer servers may have more of them.
    /// </summary>
    public (string Text, float Delay)? Tell(PlayerHasWon win)
    {
        var text = win.Game switch
        {
            CardTable => TextOfCards(win),
            CarRace => TextOfRace(win),
            GemGame => TextOfGems(win),
            AnimalWheel => TextOfGame(win, "Show_WDRL_Paomadeng", ShortAmount(win.Score)),
            OceanSlot => TextOfReels(win),
            <= LastRoom => TextOfRoom(win),
            _ => null,
        };
        return text is null ? null : (text, DelayOf(win));
    }

    /// <summary>
    /// The game that announces the player's own win itself, when it has shown it; null for games that don't.
    /// </summary>
    public static GameKind? GameThatAnnounces(PlayerHasWon win) =>
        win.Game switch
        {
            GemGame => GameKind.GameKind_QuibVault,
            OceanSlot => GameKind.GameKind_PloomReels,
            _ => null,
        };

    private static float DelayOf(PlayerHasWon win) =>
        win.Game switch
        {
            CardTable => 13,
            CarRace => 6,
            AnimalWheel => 20,
            _ when win.Kind == RoomLottery => 3,
            _ => 0,
        };

    private string TextOfCards(PlayerHasWon win)
    {
        var score = IsOwn(win) ? ShortAmount(win.Score) : FullAmount(win.Score);
        return TextOfGame(win, "Show_Paomadeng", score);
    }

    private string? TextOfRace(PlayerHasWon win)
    {
        if (win.Score < 0)
            return Write("Show_VNTR_Lose", win.NickName, win.GameName, FullAmount(win.Score));
        if (!Config.m_MiNiGameConfig.carConfig.CarTypeMap.TryGetValue((byte)win.Kind, out var car))
            return null;
        var phrase = LuckyPhrase(PhrasesInGames);
        return Write("Show_VNTR_Win", win.NickName, win.GameName, car.BetName, FullAmount(win.Score), phrase);
    }

    private string? TextOfGems(PlayerHasWon win) =>
        win.Kind switch
        {
            0 => TextOfGame(win, "Show_Paomadeng", FullAmount(win.Score)),
            1 => Write("Quib_Large_HoreLamp_Show", win.NickName, win.GameName, FullAmount(win.Score)),
            2 => Write("Quib_Drag_HoreLamp_Show", win.NickName, FullAmount(win.Score)),
            _ => null,
        };

    private static string? TextOfReels(PlayerHasWon win) =>
        win.Kind switch
        {
            0 => Write("Ploom_JiLei_HoreLamp_Show", win.NickName, FullAmount(win.Score)),
            1 => Write("Ploom_BigReward_HoreLamp_Show", win.NickName, FullAmount(win.Score)),
            2 => Write("Ploom_SmallGame_HoreLamp_Show", win.NickName, FullAmount(win.Score)),
            _ => null,
        };

    private string? TextOfRoom(PlayerHasWon win)
    {
        if (!Config.m_TableInfo.m_TableConfig.TryGetValue(win.Game, out var room))
            return null;
        if (win.Kind == RoomLottery)
        {
            var phrase = LuckyPhrase(PhrasesInRooms);
            return Write(
                "Show_PaomadengHongbao_Lottery", win.NickName, room.TableName, MedalAmount(win.Score), phrase
            );
        }

        var setting = FishSetting.Instance;
        var fish = setting.FishDataList.ElementAtOrDefault(win.Kind);
        if (fish is not null && setting.HongBaoFishID.Contains(fish.ID))
        {
            var phrase = LuckyPhrase(PhrasesInRooms);
            return Write(
                "Show_PaomadengHongbao_Win", win.NickName, room.TableName, fish.Name, MedalAmount(win.Score), phrase
            );
        }
        if (win.Score < 0)
            return Write("Show_Paomadeng_Lose", win.NickName, room.TableName, FullAmount(win.Score));
        if (fish is null)
            return null;
        var luckyPhrase = LuckyPhrase(PhrasesInRooms);
        return Write(
            "Show_Paomadeng_Gillo", win.NickName, room.TableName, fish.Name, FullAmount(win.Score), luckyPhrase
        );
    }

    /// <param name="texts">Start of the keys of the two texts, for a win and a loss.</param>
    private string TextOfGame(PlayerHasWon win, string texts, string score)
    {
        if (win.Score < 0)
            return Write(texts + "_Lose", win.NickName, win.GameName, score);
        var phrase = LuckyPhrase(PhrasesInGames);
        return Write(texts + "_Win", win.NickName, win.GameName, score, phrase);
    }

    private static string Write(string key, params ReadOnlySpan<object?> args) =>
        StringTable.Instance.GetString(key, args);

    private static bool IsOwn(PlayerHasWon win) => win.NickName == PlayerRole.Instance.RoleMe.GetNickName();

    private static string FullAmount(long score) => Utility.NumberToStr(Math.Abs((decimal)score));

    /// <summary>
    /// Shortens a score, such as 9W for 90,000. The minus sign is dropped for losses of 10,000 or more.
    /// </summary>
    private static string ShortAmount(long score)
    {
        decimal amount = score;
        if (score <= -10_000)
            amount = -amount;
        return Money.News.Write(amount);
    }

    private static string MedalAmount(long score)
    {
        var amount = Math.Abs((decimal)score);
        return Utility.GetMedalNumShow((uint)Math.Min(amount, uint.MaxValue));
    }

    private string LuckyPhrase(int phraseCount)
    {
        var number = chance.Next(phraseCount) + 1;
        return Write($"LuckyHorselamp0{number}");
    }
}
