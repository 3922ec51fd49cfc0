using Engine;
using Engine.Desktop;
using Servers.Content;

namespace Vandrix;

/// <summary>Says at once what would otherwise show in the midst of things, or as a black window.</summary>
internal static class StartCheck
{
    /// <exception cref="MachineException">the settings file is missing or broken</exception>
    public static KyLanguageDefine.LanguageId LanguageFor(Options options)
    {
        try
        {
            KyLanguageDefine.LanguageId usual = SharedSettings.Current.Language;
            return options.Language ?? usual;
        }
        catch (InvalidDataException e) { throw new MachineException(e.Message); }
    }

    /// <exception cref="MachineException">says what is wrong, and with which file or name</exception>
    public static void Look(Options options)
    {
        try
        {
            SafeFile.RequireFolder(Application.DataFolder);
            if (options.AccountsFolder is { } accounts) SafeFile.RequireFolder(Path.GetFullPath(accounts));
        }
        catch (IOException e) { throw new MachineException(e.Message, MachineNeed.Folder); }
        LookAtNames(options);
    }

    private static void LookAtNames(Options options)
    {
        if (options.Scene is { } scene && !Scenes.Exists(scene)) throw new MachineException($"--scene: there is no scene {scene}.");
        if (options is { Hero: null, Arena: null, Cards.Count: 0 }) return;
        var content = new ContentNames();
        if (options.Hero is { } hero && !content.HasHero(hero)) throw new MachineException($"--hero: there is no hero {hero}.");
        if (options.Arena is { } arena && !content.HasArena(arena)) throw new MachineException($"--arena: there is no arena {arena}.");
        foreach (int card in options.Cards)
            if (!content.HasCard(card)) throw new MachineException($"--cards: there is no card {card}.");
    }
}
