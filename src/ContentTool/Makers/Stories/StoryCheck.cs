/*
 * Checks a story once all its lines are read, and reports what it finds through
 * StoryScript.Mistake without changing the commands. It relies on one numbering: the index in a
 * record is the command's position in the commands list. Run looks at the opening, then at the
 * labels that choices name, then at what Follow could not reach, and last at branches that run
 * into each other.
 */
using static Vandrix.MASTER_LOVEVANDRIX_ID;

namespace Vandrix.ContentTool;

/// <summary>Follows a story on all its ways, and tells where it would stop, run on by mistake or never come.</summary>
internal sealed class StoryCheck(
    StoryScript story,
    List<(int Line, MASTER_LOVEVANDRIX_ID Command, bool GoesOn)> commands,
    List<(int From, string Label, int Line)> jumps,
    HashSet<int> toldLabels)
{
    public void Run()
    {
        int start = story.Commands.waitRecordList.Find(static wait => wait.type == (int)WAIT_TYPE_START)?.index ?? -1;
        if (!story.IsOfRhythmGame) CheckStart(start);
        foreach ((int _, string label, int line) in jumps)
            if (!toldLabels.Any(known => story.LabelName(known) == label))
                story.Mistake(line, $"there is no label \"{label}\"{NearestName.Hint(label, toldLabels.Select(story.LabelName))}");
        HashSet<int> seen = Follow();
        // Names only the first command of each stretch that is not reached: if 5, 6 and 7 are
        // missed, 5 is reported, since 4 was seen.
        for (int i = 0; i < commands.Count; i++)
            if (!seen.Contains(i) && (i == 0 || seen.Contains(i - 1))) story.Mistake(commands[i].Line, "the story never comes here");
        CheckBranches();
    }

    /// <summary>
    /// When nothing is found, FirstOrDefault gives a tuple whose Line is 0. Real lines count from
    /// 1, so the pattern Line &gt; 0 tells the two apart.
    /// </summary>
    private void CheckStart(int start)
    {
        if (start < 0) story.Mistake(1, "the line \"start\" is missing: it ends what is set up behind the title");
        else if (commands.Take(start).FirstOrDefault(static c => c.Command is not (CMD_SETBG or CMD_SETHERO or CMD_PLAYHERO or CMD_FADE or CMD_WAIT)) is { Line: > 0 } early)
            story.Mistake(early.Line, "before the line \"start\" only pictures, fades and waits can stand");
    }

    private HashSet<int> Follow()
    {
        HashSet<int> seen = [];
        var next = new Stack<int>([0]);
        while (next.TryPop(out int at))
        {
            // Skipping what was seen lets the walk end even if a choice leads back to an earlier
            // label.
            if (at >= commands.Count || !seen.Add(at)) continue;
            if (commands[at].Command == CMD_GAMEOVER) continue;
            // A choice goes on only at its labels, never at the next command. Labels that do not
            // exist give -1 and are passed over, as Run has reported them.
            if (commands[at].Command != CMD_CHOOSE) next.Push(at + 1);
            else
                foreach ((int from, string label, int _) in jumps)
                    if (from == at && PlaceOf(label) is >= 0 and var place) next.Push(place);
        }
        return seen;
    }

    /// <summary>Running on from one branch into the next is mostly a mistake; the line "onward" says that it is none.</summary>
    private void CheckBranches()
    {
        foreach (KyMasterDataLoveVandrixLabelRecord label in story.Commands.labelRecordList)
        {
            // This case comes first because the next one looks at the command before the label.
            if (label.index == 0) story.Mistake(commands[0].Line, "a label cannot be the first command");
            else if (commands[label.index - 1].Command is not (CMD_CHOOSE or CMD_GAMEOVER or CMD_LABEL) && !commands[label.index].GoesOn)
                story.Mistake(commands[label.index].Line,
                    "the branch above runs on into this one: end it with a choice, or write \"onward\" before the label");
        }
    }

    private int PlaceOf(string label) => story.Commands.labelRecordList.Find(record => story.LabelName(record.label) == label)?.index ?? -1;
}
