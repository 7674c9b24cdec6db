/*
 * Reads the options, then shows the pages in a window, shares them among several processes, or
 * draws them here one by one into PNG files. It returns 2 for bad arguments, 1 if a page had
 * problems and 0 otherwise.
 */
using Engine;
using Gallery;

Options options;
try { options = Options.Parse(args); }
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

if (options.Window)
{
    Browser.Run(options);
    return 0;
}

// A painter is started with --part, which sets IsPart, so it draws its pages itself and starts no
// painters of its own.
if (!options.IsPart && Painters.For(options.Pages.Count) is > 1 and var painters) return Painters.Share(args, painters);

int wrong = 0;
using var window = GameWindow.Hidden(options.Size.Width, options.Size.Height);
Stage? stage = null;
foreach (var page in options.Pages)
{
    stage = Studio.Open(page, window.Canvas, options.Language, stage);
    var problems = Studio.Settle(page, stage);
    string file = Path.Combine(options.Folder, options.Language == "en" ? $"{page.Name}.png" : $"{page.Name}.{options.Language}.png");
    window.Capture(stage, file);
    stage.Quit();
    Console.WriteLine(file);
    foreach (string p in problems) Console.WriteLine($"  {p}");
    wrong += problems.Count;
}
if (wrong > 0) Console.WriteLine($"{wrong} problems");
return wrong > 0 ? 1 : 0;
