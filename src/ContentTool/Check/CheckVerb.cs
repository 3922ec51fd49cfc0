namespace Vandrix.ContentTool;

/// <summary>content check: everything that is wrong, in one run.</summary>
internal static class CheckVerb
{
    /// <param name="arguments">the content folder; without one, that of the source tree with what was made out of it</param>
    /// <returns>the exit code</returns>
    public static int Run(string[] arguments)
    {
        if (arguments.Length > 1 || (arguments.Length == 1 && !Directory.Exists(arguments[0])))
        {
            Console.Error.WriteLine(arguments.Length > 1 ? "content check [FOLDER]" : $"There is no folder {arguments[0]}.");
            return 2;
        }
        LabelTexts.Register();                          // and with it the components that most templates are made of
        if (arguments.Length == 1) Resources.Folders = [arguments[0]];
        List<SourceError> mistakes = ContentCheck.Run();

        // A kit's animators are only changes; they are checked as they are worked in.
        mistakes.RemoveAll(static mistake => mistake.File.StartsWith(Kit.Root + "/", StringComparison.Ordinal)
            && mistake.File.EndsWith(".anim", StringComparison.Ordinal));
        mistakes.Sort(SourceError.Compare);
        foreach (SourceError mistake in mistakes) Console.WriteLine(mistake);
        if (mistakes.Count > 0) Console.WriteLine($"{mistakes.Count} mistake{(mistakes.Count == 1 ? "" : "s")}");
        return mistakes.Count > 0 ? 1 : 0;
    }
}
