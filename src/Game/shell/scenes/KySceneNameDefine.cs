namespace Vandrix;

/// <summary>Scenes by name.</summary>
public static class KySceneNameDefine
{
    public const string Boot = "Boot", Main = "Main", Game = "Game", StageMaker = "StageMaker", matching = "matching";
    public const string stage_match_test00 =
        "stage_match_test00", stage_match_test01 = "stage_match_test01", stage_match_test02 = "stage_match_test02",
        stage_match_test03 = "stage_match_test03", stage_match_test04 = "stage_match_test04", stage_match_test05 = "stage_match_test05",
        stage_match_test06 = "stage_match_test06", stage_match_test07 = "stage_match_test07", stage_match_test08 = "stage_match_test08",
        stage_match_test09 = "stage_match_test09";

    public static readonly string[] SceneNameList =
    [
        Boot, Main, Game, stage_match_test00, stage_match_test01, stage_match_test02, stage_match_test03, stage_match_test04,
        stage_match_test05,
        stage_match_test06, stage_match_test07, stage_match_test08, stage_match_test09, matching,
    ];
}
