/*
 * Loads the settings of the mini games from one XML section into m_MiNiGameConfig.
 * LoadMiNiGameConfig replaces that object, fills the list of games, and then reads each game's own
 * child element. The card table, the wheel and the car race go through ReadBankerTable for the
 * settings they share, and their readers then add what is special to each. The wheel and the car
 * race are also checked, and a ConfigFault ends the load if their tables don't fit the game.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagMiNiGameConfig m_MiNiGameConfig = new();

    public void LoadMiNiGameConfig(XElement section)
    {
        // The new object must come first, because the steps below write into it. Nothing from an
        // earlier load is kept, and a load that throws leaves it partly filled.
        m_MiNiGameConfig = new();
        m_MiNiGameConfig.MiniGameShowIndex.FillOnce(
            section.Elements("MiniGameShowIndex"),
            static game => new(game.U8("ShowIndex"), game.U8("GameID"), game.U8("GetInVip"), game.Flag("IsHot")),
            static game => game.ShowIndex
        );

        m_MiNiGameConfig.brollaConfig = ReadCardTable(section.Child("brolla"));
        LoadQuibConfig(section.Child("FishQuib"));
        LoadTrovConfig(section.Child("Fish_Trov"));
        LoadPloomConfig(section.Child("Fish_Ploom"));
        LoadHunterConfig(section.Child("Quorvik"));
        LoadTamselConfig(section.Child("Fish_Tamsel"));
        LoadSkellanConfig(section.Child("Fish_SkellanRun"));
        m_MiNiGameConfig.dialConfig = ReadWheel(section.Child("dial"));
        m_MiNiGameConfig.carConfig = ReadCars(section.Child("car"));
    }

    private static tagBrollaConfig ReadCardTable(XElement brolla)
    {
        var table = ReadBankerTable<tagBrollaConfig>(brolla);
        foreach (var level in brolla.Elements("Level"))
            table.BrollaLevelRate.Add(level.U8("ID"), level.U8("Rate"));
        // CoverOf multiplies bets by this rate, so it must be the highest of all levels.
        // DefaultIfEmpty gives 0 for a table without levels, where Max alone would throw.
        table.MaxRate = table.BrollaLevelRate.Values.DefaultIfEmpty().Max();
        return table;
    }

    private static tagDialConfig ReadWheel(XElement dial)
    {
        var table = ReadBankerTable<tagDialConfig>(dial);
        table.ContinueVipLevel = dial.U32("ContinueVipLevel");
        foreach (var area in dial.Elements("Area"))
        {
            var index = area.U8("ID");
            // Insert accepts an index up to Count. With three areas read, ID 3 is added at the
            // end, but ID 4 would leave a gap and is refused.
            if (index > table.DialAreaData.Count)
                throw new ConfigFault($"dial has an Area {index} before those that go before it.");
            // The table lists the areas by their IDs, so this adds each one at the end. If an ID came twice, the areas
            // from there on would move up by one.
            table.DialAreaData.Insert(index, area.U8("Value"));
        }
        const int positions = 24;
        if (table.DialAreaData.Count != positions)
            throw new ConfigFault($"dial has {table.DialAreaData.Count} Area instead of {positions}.");
        return table;
    }

    private static tagCarConfig ReadCars(XElement car)
    {
        var table = ReadBankerTable<tagCarConfig>(car);
        table.CarTypeMap.Fill(
            car.Child("Types").Elements("Type"),
            static type => new(type.U8("ID"), type.U8("RateValue"), type.U8("RateF"), type.Text("BetName")),
            static type => type.TypeID
        );
        // The places keep the order of the XML; their IDs are stored but don't sort them.
        var places = car.Child("Values").Elements("Value");
        table.CarValueVec = [.. places.Select(static place => new tagCarValue(place.U8("ID"), place.U8("TypeID")))];

        // Each of the eight cars needs at least one place on the track.
        if (table.CarTypeMap.Count != 8 || table.CarValueVec.Count < 8)
            throw new ConfigFault(
                $"car has {table.CarTypeMap.Count} Type instead of 8, or {table.CarValueVec.Count} Value, fewer than 8."
            );
        // A place names the winning car by its TypeID, so one without an entry in CarTypeMap would
        // have no rate to pay.
        if (!table.CarValueVec.TrueForAll(place => table.CarTypeMap.ContainsKey(place.TypeID)))
            throw new ConfigFault("car has a Value whose TypeID is no Type.");
        return table;
    }

    /// <summary>
    /// Some XML names differ from the fields: InitTableGlobel, JoinRoomGlobel and TableUpdateSec go
    /// to InitGlobelSum, JoinGlobelSum and UpdateSec. MaxRate isn't read here, since each type
    /// declares its own.
    /// </summary>
    private static T ReadBankerTable<T>(XElement table)
        where T : BankerTable, new() =>
        new()
        {
            BeginWriteSec = table.U32("BeginWriteSec"),
            EndWriteSec = table.U32("EndWriteSec"),
            InitGlobelSum = table.U32("InitTableGlobel"),
            JoinGlobelSum = table.U32("JoinRoomGlobel"),
            UpdateSec = table.U32("TableUpdateSec"),
            MaxAddGlobel = table.U32("MaxAddGlobel"),
            JoinBankerGlobelSum = table.U32("JoinBankerGlobelSum"),
            GetNextBankerNeedGlobel = table.U32("GetNextBankerNeedGlobel"),
            BankerGameSum = table.U32("BankerGameSum"),
            VipNonBetSum = table.U32("VipNonBetSum"),
            TableFee = table.U32("TableFee"),
        };
}
