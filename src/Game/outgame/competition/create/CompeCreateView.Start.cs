/*
 * Offers the possible starts and turns the choice into a delay or a date. For players,
 * _setDropdownEntryTime builds a list of delays, and IsOpen flags each by counting the later
 * competitions and by asking AvoidsMaintenance; a closed delay stays in the list and is marked.
 * Operators get five selectors, which ChosenDate joins into one time. The flags rest on
 * m_baseTime, the maintenance data and the chosen battle length, so these must be set before the
 * list is built.
 */
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;
using static Vandrix.vdx_Param_All_ID;

namespace Main.Competition;

// When the competition starts. Players choose how long others can join before; the operators choose a date.
public sealed partial class CompeCreateView
{
    public SceneObject m_goEntryTime = null!, m_goOpenTime = null!;
    public DropDown m_dropEntryTime = null!;
    public TextLabel m_txtEntryTime = null!;

    /// <summary>Whether a competition can still be held at the chosen time.</summary>
    public SceneObject m_goImageCanEntry = null!, m_goImageCantEntry = null!;

    public DropDown m_dropOpenTimeYear = null!, m_dropOpenTimeMonth = null!, m_dropOpenTimeDay = null!;
    public DropDown m_dropOpenTimeHour = null!, m_dropOpenTimeMinute = null!;

    /// <summary>
    /// Null until first built, which is how _setDropdownEntryTime knows to start at the usual
    /// delay.
    /// </summary>
    private List<DropdownInfo<EntryTimeInfo>>? m_dropInfoEntryTime;
    private List<DropdownInfo<int>> m_dropInfoOpenTimeYear = [], m_dropInfoOpenTimeMonth = [], m_dropInfoOpenTimeDay = [];
    private List<DropdownInfo<int>> m_dropInfoOpenTimeHour = [], m_dropInfoOpenTimeMinute = [];

    /// <summary>In minutes.</summary>
    private int StartDelay => m_dropEntryTime.Chosen(m_dropInfoEntryTime!)?.Time ?? 0;

    /// <summary>The choice that bears a label.</summary>
    public DropdownInfo<EntryTimeInfo>? GetEntryTimeInfo(string aText) => m_dropInfoEntryTime?.Find(option => option.Label == aText);

    private static List<DropdownInfo<int>> Offer(DropDown selector, int from, int to, TEXT_ID_MAIN unit, int now)
    {
        // Both ends count, so 0 to 59 gives 60 options; a range that runs backwards gives none,
        // where Range alone could throw.
        List<DropdownInfo<int>> options =
            Enumerable.Range(from, Math.Max(0, to - from + 1)).Select(value => ($"{value}{GetText(unit)}", value)).Number();
        selector.Offer(options);
        selector.Choose(options, now);
        return options;
    }

    private void _setDropdownEntryTime()
    {
        // A rebuilt list keeps the player's position, read before Offer replaces the options.
        int place = m_dropInfoEntryTime is null ? -1 : m_dropEntryTime.Value;
        m_dropInfoEntryTime = Labelled(ValuesOf(COMPE_SELECT_ENTRY_TIME), TX_COMPE_ITEM_START_TIME_MINUTE)
            .Select(choice => (choice.Item1, new EntryTimeInfo(choice.Item2, IsOpen(choice.Item2))))
            .Number();
        int usual = (int)KyMasterDataAll.GetRequired(COMPE_SELECT_DEFAULT).param1;
        // FindIndex gives -1 when no option has the usual delay, and the first one is taken then.
        if (place < 0) place = Math.Max(0, m_dropInfoEntryTime.FindIndex(option => option.Data.Time == usual));
        m_dropEntryTime.Offer(m_dropInfoEntryTime, place);
        _updateEntryTimeDisplay(m_dropEntryTime.Value);
    }

    /// <summary>Whether the competition keeps clear of the maintenance, and not too many others start so late.</summary>
    private bool IsOpen(int minutes)
    {
        KyMasterDataAllRecord limits = KyMasterDataAll.GetRequired(COMPE_PARAM2);
        DateTime start = m_baseTime.AddMinutes(minutes);
        // Players' competitions starting at this time or later count, official ones do not. With a
        // limit of 3, two such leave the start open and three close it.
        int others = m_compeInfoList.Count(other => !other.CompeRoomInfo.isOfficial && other.StartDate >= start);
        return others < (int)limits.param5 && (m_maintenanceData.maintenanceFlg < 1 || AvoidsMaintenance(start, limits.param6));
    }

    /// <summary>
    /// Take 10:00 as the opening time, maintenance from 12:00 to 14:00, a margin of 30 minutes and
    /// 70 minutes for battles and aggregation. A start at 10:40 ends at 11:50 and passes; one at
    /// 11:00 ends at 12:10 and fails.
    /// </summary>
    private bool AvoidsMaintenance(DateTime start, float marginMinutes)
    {
        DateTime from = ServerDateTime.FromUnixTime(m_maintenanceData.maintenanceStartTime);
        DateTime to = ServerDateTime.FromUnixTime(m_maintenanceData.maintenanceEndTime);
        DateTime end = start
            .AddMinutes(m_dropCompeTime.Chosen(m_dropInfoCompeTime))
            .AddMinutes((int)KyMasterDataAll.GetRequired(COMPE_AGGREGATE_TIME).param1);
        bool isRunning = m_baseTime >= from && m_baseTime <= to;
        bool startsWithin = start >= from.AddMinutes(-marginMinutes) && start <= to.AddMinutes(marginMinutes);
        // Before the maintenance the end must not pass its beginning, which rules out starts after
        // it as well. Once it is over only the margin matters.
        return !isRunning && !startsWithin && (m_baseTime >= from || end <= from);
    }

    private void _updateEntryTimeDisplay(int aIndex)
    {
        if (m_dropInfoEntryTime?.Find(option => option.Index == aIndex) is { } chosen)
            CompeEntryTimeDropdownItem.Mark(chosen.Data.CanEntry, m_txtEntryTime, m_goImageCanEntry, m_goImageCantEntry);
    }

    private void _setDropdownOpenTime()
    {
        KyMasterDataAllRecord years = KyMasterDataAll.GetRequired(COMPE_CREATE_OPEN_YEAR);
        DateTime now = ServerDateTime.Now();
        m_dropInfoOpenTimeYear = Offer(m_dropOpenTimeYear, (int)years.param1, (int)years.param2, TX_COMPE_CREATE_YEAR, now.Year);
        m_dropInfoOpenTimeMonth = Offer(m_dropOpenTimeMonth, 1, 12, TX_COMPE_CREATE_MONTH, now.Month);
        // The list has 31 days whatever the month; ChosenDate refuses the impossible ones.
        m_dropInfoOpenTimeDay = Offer(m_dropOpenTimeDay, 1, 31, TX_COMPE_CREATE_DAY, now.Day);
        m_dropInfoOpenTimeHour = Offer(m_dropOpenTimeHour, 0, 23, TX_COMPE_CREATE_HOUR, now.Hour);
        m_dropInfoOpenTimeMinute = Offer(m_dropOpenTimeMinute, 0, 59, TX_COMPE_CREATE_MINUTE, now.Minute);
    }

    /// <summary>None for a day that the month does not have.</summary>
    private DateTime? ChosenDate()
    {
        int year = m_dropOpenTimeYear.Chosen(m_dropInfoOpenTimeYear), month = m_dropOpenTimeMonth.Chosen(m_dropInfoOpenTimeMonth);
        int day = m_dropOpenTimeDay.Chosen(m_dropInfoOpenTimeDay);
        // 31 in April stops here because 31 > 30, before a date is made of it.
        if (day > DateTime.DaysInMonth(year, month)) return null;
        int hour = m_dropOpenTimeHour.Chosen(m_dropInfoOpenTimeHour), minute = m_dropOpenTimeMinute.Chosen(m_dropInfoOpenTimeMinute);
        return ServerDateTime.FromDateYMDHMS(year, month, day, hour, minute, 0);
    }
}
