/*
 * Turns the text of a story into numbered game commands, and gathers the texts and pictures that
 * they need. The constructor does all the work: it pairs each line with its Chinese wording, Read
 * decides who speaks or which command is meant, and the methods below add a record to the list of
 * its kind. Each record takes Index, the count of commands so far, and only then does Add count
 * the command, so this order must be kept. Mistakes are noted and reading goes on, so that one run
 * can show several. At the end StoryCheck follows the finished story.
 */
using System.Globalization;
using static Vandrix.MASTER_LOVEVANDRIX_ID;

namespace Vandrix.ContentTool;

/// <summary>
/// Reads a story as people write it and puts it into the commands that the game plays. An indented line is the Chinese wording of the
/// text above it.
/// </summary>
internal sealed class StoryScript
{
    /// <summary>The words that begin a command, beside the names of the cast.</summary>
    private static readonly string[] s_words =
    [
        "cast", "scene", "left", "right", "center", "fade", "dim", "window", "wait", "start", "title", "heart", "choose", "label", "onward",
        "remember", "forget", "again",
    ];

    /// <summary>
    /// The order matters: a side's place here is its index in _standing, and one more than that is
    /// the target in the records, so left is 1, right 2 and center 3.
    /// </summary>
    private static readonly string[] s_sides = ["left", "right", "center"];

    private readonly Mistakes _mistakes;
    /// <summary>
    /// From a name in the script to the id of the text that shows it.
    /// </summary>
    private readonly Dictionary<string, string> _cast = [];
    /// <summary>
    /// Who stands on each side at the line being read, or null. Stand sets it, and SideOf looks up
    /// a speaker in it.
    /// </summary>
    private readonly string?[] _standing = new string?[s_sides.Length];
    /// <summary>
    /// A label's number is its place here plus one. Names enter at their first mention, be it in a
    /// choice or in a label line.
    /// </summary>
    private readonly List<string> _labels = [];
    /// <summary>
    /// Only the labels that have a line of their own, so that StoryCheck can tell them from those
    /// that a choice merely names.
    /// </summary>
    private readonly HashSet<int> _toldLabels = [];
    private readonly List<(int From, string Label, int Line)> _jumps = [];
    /// <summary>
    /// One entry for each command of whatever kind, in the order of play. Its length gives the next
    /// index.
    /// </summary>
    private readonly List<(int Line, MASTER_LOVEVANDRIX_ID Command, bool GoesOn)> _commands = [];
    private readonly string _textPrefix;
    /// <summary>
    /// Set by "onward", and used up by the next command that is added.
    /// </summary>
    private bool _goesOn;
    /// <summary>
    /// Counts from 1 and stays on the English line while its Chinese wording is taken in. Mistakes,
    /// pictures and the ids of texts depend on it.
    /// </summary>
    private int _line;

    /// <param name="file">as mistakes name it, below the content folder</param>
    public StoryScript(string file, string text, Mistakes mistakes)
    {
        (File, _mistakes) = (file, mistakes);
        Name = Path.GetFileNameWithoutExtension(file);
        _textPrefix = $"TX_STORY_{Name.ToUpperInvariant()}_";
        string[] lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].TrimEnd();
            if (line.Length == 0 || line[0] == '#') continue;
            _line = i + 1;
            // Wordings that belong to a text are skipped below, so only a stray one comes here,
            // such as a second indented line in a row.
            if (char.IsWhiteSpace(line[0]))
            {
                Mistake("a Chinese wording stands below the text that it belongs to");
                continue;
            }
            // A next line of nothing but white space, even the lone "\r" of an empty Windows line,
            // trims to nothing and does not count as a wording.
            string? chinese = i + 1 < lines.Length && lines[i + 1].Length > 0 && char.IsWhiteSpace(lines[i + 1][0]) ? lines[i + 1].Trim() : null;
            if (chinese is { Length: > 0 }) i++;
            else chinese = null;
            Read(line, chinese);
        }
        // This has to wait for the last line, since a choice may name a label that comes further
        // down.
        new StoryCheck(this, _commands, _jumps, _toldLabels).Run();
    }

    public string File { get; }

    /// <summary>Of the file; the asset is called after it.</summary>
    public string Name { get; }
    public KyMasterDataLoveVandrixList Commands { get; } = new();

    /// <summary>By their ids.</summary>
    public List<(string Id, KitText Text)> Texts { get; } = [];

    /// <summary>What the game will ask for: the line, and the name below the game's folder.</summary>
    public List<(int Line, string Name)> Pictures { get; } = [];

    /// <summary>The rhythm game has endings that are told in the same way.</summary>
    public bool IsOfRhythmGame => Name.StartsWith("DizeZiver", StringComparison.Ordinal);
    public string TextGroup => IsOfRhythmGame ? "DizeZiver" : "LoveVandrix";
    private string Folder => IsOfRhythmGame ? "MiniGame/DizeZiver/" : "MiniGame/LoveVandrix/";
    private string FaceFolder => Folder + (IsOfRhythmGame ? "Hero_pack/" : "Season4_pack/");
    /// <summary>
    /// The index of the command about to be added. It moves with Add, so records and jumps must
    /// read it before.
    /// </summary>
    private int Index => _commands.Count;

    public void Mistake(int line, string text) => _mistakes.Add(File, line, 1, text);
    private void Mistake(string text) => Mistake(_line, text);

    public string LabelName(int label) => _labels[label - 1];

    /// <summary>
    /// The cast is tried before the command words, so a member named like a command hides that
    /// command. A colon after a speaker's name is optional. The line "&gt;" has no speaker: its
    /// side and its name id are both 0.
    /// </summary>
    private void Read(string line, string? chinese)
    {
        (string head, string rest) = Split(line);
        if (head == ">") Say(0, null, rest, chinese);
        else if (head.TrimEnd(':') is var name && _cast.ContainsKey(name)) Say(SideOf(name), name, rest, chinese);
        else if (s_words.Contains(head)) Command(head, rest, chinese);
        else Mistake($"no \"{head}\"{NearestName.Hint(head, s_words.Concat(_cast.Keys))}");
    }

    private void Command(string head, string rest, string? chinese)
    {
        string[] words = rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string first = words.ElementAtOrDefault(0) ?? "", second = words.ElementAtOrDefault(1) ?? "";
        switch (head)
        {
            // What follows the first word is the shown name. "cast spurry Spurry" stores a text
            // whose id ends in NAME_SPURRY.
            case "cast": _cast[first] = TextId(rest[first.Length..].Trim(), chinese, "NAME_" + first.ToUpperInvariant()); return;
            // Adds no command, so the label after it keeps the index that it would have had.
            case "onward": _goesOn = true; return;
            case "scene":
                Picture(Folder + first);
                Commands.setBGRecordList.Add(new() { index = Index, command = (int)CMD_SETBG, sprName = first, fadeType = (int)BG_FADE_NONE });
                Add(CMD_SETBG);
                return;
            case "left" or "right" or "center": Stand(Array.IndexOf(s_sides, head), first, second); return;
            case "fade": Fade(first, words); return;
            case "dim": AddFade(FADE_TYPE_HALFBLACKOUT_HERO, Rate(first)); return;
            case "window": AddFade(Choose(first, ("in", FADE_TYPE_MESSAGE_WINDOW_IN), ("out", FADE_TYPE_MESSAGE_WINDOW_OUT)), Rate(second)); return;
            case "start": AddWait(WAIT_TYPE_START); return;
            case "wait":
                AddWait(Choose(first, ("fade", WAIT_TYPE_FADE), ("input", WAIT_TYPE_INPUT), ("title", WAIT_TYPE_TITLELOGO)));
                return;
            case "title":
                Commands.titleLogoRecordList.Add(new() { index = Index, command = (int)CMD_TITLELOGO, textId = Text(rest, chinese) });
                Add(CMD_TITLELOGO);
                return;
            case "heart":
                Commands.gameRecordList.Add(new() { index = Index, command = (int)CMD_GAME, speedRate = Rate(first) });
                Add(CMD_GAME);
                return;
            case "again":
                Commands.gameOverRecordList.Add(new() { index = Index, command = (int)CMD_GAMEOVER });
                Add(CMD_GAMEOVER);
                return;
            case "label":
                // A label told twice is a mistake, but its record and command are still added, so
                // the numbering stays whole.
                if (!_toldLabels.Add(Label(first))) Mistake($"there is a label \"{first}\" already");
                Commands.labelRecordList.Add(new() { index = Index, command = (int)CMD_LABEL, label = Label(first) });
                Add(CMD_LABEL);
                return;
            case "choose": Offer(rest, chinese); return;
            // Only "remember" and "forget" are left here, as Read lets no word through that is not
            // in s_words.
            default: Flag(head, words); return;
        }
    }

    /// <summary>"choose One way / Another way > label otherLabel"</summary>
    private void Offer(string rest, string? chinese)
    {
        // "Go / Stay > yes no" gives the texts Go and Stay and the labels yes and no.
        string[] parts = rest.Split(" > "), english = parts[0].Split(" / "), labels = parts[^1].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Two nulls pass the check of lengths, so a missing Chinese line is reported by TextId for
        // each text, and not as a badly written choice.
        string?[] other = [null, null];
        if (chinese is not null) other = chinese.Split(" / ");
        // Leaves before anything is added: a choice with parts missing would fail at the indexes
        // below.
        if (parts.Length != 2 || english.Length != 2 || labels.Length != 2 || other.Length != 2)
        {
            Mistake("a choice is written: choose One way / Another way > label label, and below it the Chinese: 一 / 二");
            return;
        }
        Commands.chooseRecordList.Add(new()
        {
            index = Index,
            command = (int)CMD_CHOOSE,
            text1 = Text(english[0], other[0], "A"),
            text2 = Text(english[1], other[1], "B"),
            label1 = Label(labels[0]),
            label2 = Label(labels[1]),
        });
        // Must come before Add, because From has to be the index of the choice itself.
        foreach (string label in labels) _jumps.Add((Index, label, _line));
        Add(CMD_CHOOSE);
    }

    /// <summary>"remember name", "forget name", "forget name if other"</summary>
    private void Flag(string head, string[] words)
    {
        // The condition holds only for exactly three words with "if" in the middle.
        bool isForgotten = head == "forget", hasCondition = words is [_, "if", _];
        if (words.Length != 1 && !(isForgotten && hasCondition)) Mistake($"{head} is followed by a name{(isForgotten ? ", and perhaps by \"if\" and another one" : "")}");
        Commands.flagRecordList.Add(new()
        {
            index = Index,
            command = (int)CMD_FLAG,
            type = (int)(isForgotten ? FLAG_TYPE_DELETE : FLAG_TYPE_SAVE),
            flag_name = words.ElementAtOrDefault(0) ?? "",
            flag_delete_condition = hasCondition ? (int)FLAG_DELETE_CONDITION_SAVED_FLAG : 0,
            flag_delete_param = hasCondition ? words[2] : "",
        });
        Add(CMD_FLAG);
    }

    private void Say(int side, string? name, string text, string? chinese)
    {
        float rate = 1;
        (string first, string rest) = Split(text);
        // A leading *0.5 is taken off the text and becomes its speed; without one the speed is 1.
        if (first.StartsWith('*')) (rate, text) = (Rate(first), rest);
        Commands.messageRecordList.Add(new()
        {
            index = Index,
            command = (int)CMD_MSG,
            target = side,
            nameId = name is null ? 0 : _cast[name].GetHashCodeCompatible(),
            textId = Text(text, chinese),
            speedRate = rate,
        });
        Add(CMD_MSG);
    }

    /// <summary>"left spurry glad" changes the picture, "left moves step_in" plays a movement.</summary>
    private void Stand(int side, string who, string what)
    {
        // "moves" stands where a name would, and leaves _standing as it is.
        if (who == "moves")
        {
            Picture(Folder + what);
            Commands.playHeroRecordList.Add(new() { index = Index, command = (int)CMD_PLAYHERO, target = side + 1, animName = what });
            Add(CMD_PLAYHERO);
            return;
        }
        if (!_cast.ContainsKey(who)) Mistake($"nobody of the cast is called \"{who}\"{NearestName.Hint(who, _cast.Keys)}");
        // From here on, lines spoken by this one get this side, until another takes the place.
        _standing[side] = who;
        string picture = $"{who}_{what}";
        Picture(FaceFolder + picture);
        Commands.setHeroRecordList.Add(new() { index = Index, command = (int)CMD_SETHERO, target = side + 1, sprName = picture });
        Add(CMD_SETHERO);
    }

    /// <summary>"fade out white", "fade in figures *2"</summary>
    private void Fade(string way, string[] words)
    {
        bool isOut = way == "out", isWhite = words.Contains("white");
        if (way is not ("in" or "out")) Mistake("a fade goes in or out");
        // Without either word the fade covers everything, which is layer 0. If both are there,
        // figures wins.
        int layer = words.Contains("figures") ? 1 : words.Contains("place") ? 2 : 0;
        if (words.Skip(1).FirstOrDefault(static word => word is not ("white" or "black" or "figures" or "place") && word[0] != '*') is { } unknown)
            Mistake($"a fade knows white, black, figures and place, and not \"{unknown}\"");
        // Counts on from the first fade of the colour, two values to a layer, out before in. "fade
        // in figures" is the black one plus 2 plus 1. The ids in the enum must keep this order
        // without gaps.
        int type = (int)(isWhite ? FADE_TYPE_WHITEOUT_ALL : FADE_TYPE_BLACKOUT_ALL) + layer * 2 + (isOut ? 0 : 1);
        AddFade((MASTER_LOVEVANDRIX_ID)type, Rate(words.FirstOrDefault(static word => word[0] == '*') ?? ""));
    }

    private void AddFade(MASTER_LOVEVANDRIX_ID type, float rate)
    {
        Commands.fadeRecordList.Add(new() { index = Index, command = (int)CMD_FADE, type = (int)type, speedRate = rate });
        Add(CMD_FADE);
    }

    private void AddWait(MASTER_LOVEVANDRIX_ID type)
    {
        Commands.waitRecordList.Add(new() { index = Index, command = (int)CMD_WAIT, type = (int)type });
        Add(CMD_WAIT);
    }

    private void Add(MASTER_LOVEVANDRIX_ID command)
    {
        // The mark of "onward" goes to this command alone and is cleared at once.
        _commands.Add((_line, command, _goesOn));
        _goesOn = false;
    }

    private MASTER_LOVEVANDRIX_ID Choose(string word, params (string Word, MASTER_LOVEVANDRIX_ID Value)[] known)
    {
        foreach ((string name, MASTER_LOVEVANDRIX_ID value) in known)
            if (name == word) return value;
        Mistake($"no \"{word}\": there are {string.Join(", ", known.Select(static pair => pair.Word))}");
        // After an unknown word the first value stands in, so the command still exists and reading
        // can go on.
        return known[0].Value;
    }

    /// <summary>
    /// An empty word means the usual speed, 1. Zero, negative numbers and what is no number are
    /// reported and also give 1.
    /// </summary>
    private float Rate(string word)
    {
        if (word.Length == 0) return 1;
        if (float.TryParse(word.TrimStart('*'), CultureInfo.InvariantCulture, out float rate) && rate > 0) return rate;
        Mistake($"\"{word}\" is no speed: those are written *0.5");
        return 1;
    }

    private int Label(string name)
    {
        if (!_labels.Contains(name)) _labels.Add(name);
        return _labels.IndexOf(name) + 1;
    }

    /// <summary>
    /// IndexOf gives -1 for one who stands nowhere, so the side becomes 0, as for a line without a
    /// speaker.
    /// </summary>
    private int SideOf(string name) => Array.IndexOf(_standing, name) + 1;

    private void Picture(string name) => Pictures.Add((_line, name));
    private int Text(string english, string? chinese, string part = "") => TextId(english, chinese, $"{_line}{part}").GetHashCodeCompatible();

    private string TextId(string english, string? chinese, string part)
    {
        // Reports either wording that is missing, but keeps the text, so the caller has an id in
        // any case.
        if (english.Length == 0 || chinese is null) Mistake("a text has its English wording in its own line and the Chinese one, indented, in the next");
        string id = _textPrefix + part;
        Texts.Add((id, new KitText(File, _line, english, chinese ?? "")));
        return id;
    }

    private static (string First, string Others) Split(string line)
    {
        int space = line.IndexOf(' ', StringComparison.Ordinal);
        return space < 0 ? (line, "") : (line[..space], line[space..].Trim());
    }
}
