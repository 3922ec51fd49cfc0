namespace Vandrix;

/// <summary>A command of a story. Its index is its place among all commands.</summary>
public class KyMasterDataLoveVandrixRecord : MasterRecord
{
    public virtual int Index() => 0;
    public virtual int CommandId() => 0;
}

/// <summary>A line that somebody says.</summary>
public sealed class KyMasterDataLoveVandrixMessageRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command;

    /// <summary>Who speaks: a figure on the screen, or nobody.</summary>
    public int target;
    public int nameId, textId;

    /// <summary>Of the typing; 0 or less means 1.</summary>
    public float speedRate;

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>Shows another picture of a figure.</summary>
public sealed class KyMasterDataLoveVandrixSetHeroRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, target;
    public string sprName = "", outAnimName = "", inAnimName = "";

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>Moves a figure.</summary>
public sealed class KyMasterDataLoveVandrixPlayHeroRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, target;
    public string animName = "", tweenName = "";

    public override int Index() => index;
    public override int CommandId() => command;
}

public sealed class KyMasterDataLoveVandrixSetBGRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command;
    public string sprName = "";
    public int fadeType;
    public float fadeSpeedRate;

    public override int Index() => index;
    public override int CommandId() => command;
}

public sealed class KyMasterDataLoveVandrixFadeRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, type;

    /// <summary>Of the time it takes; 0 or less means 1.</summary>
    public float speedRate;

    public override int Index() => index;
    public override int CommandId() => command;
}

public sealed class KyMasterDataLoveVandrixWaitRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, type;

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>The little game with the heart.</summary>
public sealed class KyMasterDataLoveVandrixGameRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command;

    /// <summary>Of the heart; 0 or less means 1.</summary>
    public float speedRate;

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>The story begins anew.</summary>
public sealed class KyMasterDataLoveVandrixGameOverRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command;

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>A choice of two, each with the label at which the story goes on.</summary>
public sealed class KyMasterDataLoveVandrixChooseRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, text1, text2, label1, label2;

    public override int Index() => index;
    public override int CommandId() => command;
}

public sealed class KyMasterDataLoveVandrixLabelRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, label;

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>Notes something for later stories, or forgets it. Several names are parted by commas.</summary>
public sealed class KyMasterDataLoveVandrixFlagRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command, type;
    public string flag_name = "";

    /// <summary>1: it is forgotten only if the other flag is there.</summary>
    public int flag_delete_condition;
    public string flag_delete_param = "";

    public override int Index() => index;
    public override int CommandId() => command;
}

/// <summary>Shows a chapter's title.</summary>
public sealed class KyMasterDataLoveVandrixTitleLogoRecord : KyMasterDataLoveVandrixRecord
{
    public int index, command;
    [JsonKey("text")] public int textId;

    public override int Index() => index;
    public override int CommandId() => command;
}
