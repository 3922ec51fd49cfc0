namespace Vandrix.ContentTool;

/// <summary>Everything that is made by program out of the authored files.</summary>
internal static class Makers
{
    public static IEnumerable<Job> Jobs(SourceFolder source, Mistakes mistakes) =>
    [
        .. HeroMaker.Jobs(source, mistakes),
        .. OutfitMaker.Jobs(source),
        .. EventMaker.Jobs(source),
        .. ThingMaker.Jobs(source),
        .. StageMaker.Jobs(source),
        .. SceneryMaker.Jobs(source),
        .. PieceMaker.Jobs(source),
        .. LayoutMaker.Jobs(source),
        .. MoveMaker.Jobs(source),
        .. SpriteMaker.Jobs(source),
        .. BannerMaker.Jobs(source),
        .. LessonPictures.Jobs(source),
        .. GamePictures.Jobs(source, mistakes),
        .. EffectMaker.Jobs(source),
        .. WipeMaker.Jobs(source),
        .. CardMaker.Jobs(source, mistakes),
        .. SoundMaker.Jobs(source),
        .. TuneMaker.Jobs(source),
        .. ChartMaker.Jobs(source),
        .. VoiceMaker.Jobs(source),
        .. BehaviorMaker.Jobs(source),
        .. TableMaker.Jobs(source),
    ];
}
