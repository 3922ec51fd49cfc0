/*
 * Keeps one stored story as twelve typed lists, one for each kind of command, and merges them into
 * one running order on demand. CollectInOrder fills a list that the caller owns with the same
 * record objects, while Clear empties the typed lists and leaves a list collected earlier as it
 * is. Single lists are also read directly: label jumps search labelRecordList, and the asset cache
 * takes its names from the hero, background and movement lists.
 */
namespace Vandrix;

/// <summary>A story as it is stored: its commands, a list for each kind.</summary>
public class KyMasterDataLoveVandrixList : RecordAsset
{
    /// <summary>
    /// A further kind of command needs its list here and a line in both CollectInOrder and Clear;
    /// without the first it would be missing from the story's order.
    /// </summary>
    public List<KyMasterDataLoveVandrixMessageRecord> messageRecordList = [];
    public List<KyMasterDataLoveVandrixSetHeroRecord> setHeroRecordList = [];
    public List<KyMasterDataLoveVandrixSetBGRecord> setBGRecordList = [];
    public List<KyMasterDataLoveVandrixPlayHeroRecord> playHeroRecordList = [];
    public List<KyMasterDataLoveVandrixFadeRecord> fadeRecordList = [];
    public List<KyMasterDataLoveVandrixWaitRecord> waitRecordList = [];
    public List<KyMasterDataLoveVandrixGameRecord> gameRecordList = [];
    public List<KyMasterDataLoveVandrixGameOverRecord> gameOverRecordList = [];
    public List<KyMasterDataLoveVandrixChooseRecord> chooseRecordList = [];
    public List<KyMasterDataLoveVandrixLabelRecord> labelRecordList = [];
    public List<KyMasterDataLoveVandrixFlagRecord> flagRecordList = [];
    public List<KyMasterDataLoveVandrixTitleLogoRecord> titleLogoRecordList = [];

    /// <summary>All commands in the order of the story.</summary>
    public void CollectInOrder(List<KyMasterDataLoveVandrixRecord> commands)
    {
        // Emptied first, so that collecting twice into the same list does not double the commands.
        commands.Clear();
        commands.AddRange(messageRecordList);
        commands.AddRange(setHeroRecordList);
        commands.AddRange(setBGRecordList);
        commands.AddRange(playHeroRecordList);
        commands.AddRange(fadeRecordList);
        commands.AddRange(waitRecordList);
        commands.AddRange(gameRecordList);
        commands.AddRange(gameOverRecordList);
        commands.AddRange(chooseRecordList);
        commands.AddRange(labelRecordList);
        commands.AddRange(flagRecordList);
        commands.AddRange(titleLogoRecordList);
        // The lists were appended kind by kind, so the order comes from this sort alone: messages
        // at 1 and 4 and a fade at 2 go in as 1, 4, 2 and come out as 1, 2, 4. The sort is not
        // stable, so records with equal indexes may end up either way round. The subtraction gives
        // the right sign as long as the difference fits an int.
        commands.Sort(static (a, b) => a.Index() - b.Index());
    }

    public void Clear()
    {
        messageRecordList.Clear();
        setHeroRecordList.Clear();
        setBGRecordList.Clear();
        playHeroRecordList.Clear();
        fadeRecordList.Clear();
        waitRecordList.Clear();
        gameRecordList.Clear();
        gameOverRecordList.Clear();
        chooseRecordList.Clear();
        labelRecordList.Clear();
        flagRecordList.Clear();
        titleLogoRecordList.Clear();
    }
}

// The same kinds one by one, as texts of the server would bring them.
public sealed class KyMasterDataLoveVandrixMessageList : MasterList<KyMasterDataLoveVandrixMessageRecord>;
public sealed class KyMasterDataLoveVandrixSetHeroList : MasterList<KyMasterDataLoveVandrixSetHeroRecord>;
public sealed class KyMasterDataLoveVandrixPlayHeroList : MasterList<KyMasterDataLoveVandrixPlayHeroRecord>;
public sealed class KyMasterDataLoveVandrixSetBGList : MasterList<KyMasterDataLoveVandrixSetBGRecord>;
public sealed class KyMasterDataLoveVandrixFadeList : MasterList<KyMasterDataLoveVandrixFadeRecord>;
public sealed class KyMasterDataLoveVandrixWaitList : MasterList<KyMasterDataLoveVandrixWaitRecord>;
public sealed class KyMasterDataLoveVandrixGameList : MasterList<KyMasterDataLoveVandrixGameRecord>;
public sealed class KyMasterDataLoveVandrixGameOverList : MasterList<KyMasterDataLoveVandrixGameOverRecord>;
public sealed class KyMasterDataLoveVandrixChooseList : MasterList<KyMasterDataLoveVandrixChooseRecord>;
public sealed class KyMasterDataLoveVandrixLabelList : MasterList<KyMasterDataLoveVandrixLabelRecord>;
public sealed class KyMasterDataLoveVandrixFlagList : MasterList<KyMasterDataLoveVandrixFlagRecord>;
public sealed class KyMasterDataLoveVandrixTitleLogoList : MasterList<KyMasterDataLoveVandrixTitleLogoRecord>;
