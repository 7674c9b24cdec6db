/*
 * Turns a TASK_INFO into a line of text, either short or with the building's name. Both public
 * methods choose by task type and share ResearchLevel and TroopTask, which also gives the empty
 * text for unknown types. The meaning of the task's fields changes with its type: task_value is a
 * building's code, a research level or a number of troops. All the work runs inside Readable,
 * which turns a malformed parameter into an empty text.
 */
using System.Text.Json;

namespace Tavrin;

/// <summary>One line about a running task. A task whose parameter cannot be read has no text.</summary>
public sealed partial class Common
{
    /// <summary>What stands before the number of a level.</summary>
    public static string Lv => Game.Text("lv");

    /// <summary>
    /// A building task carries its level as a number in task_param: "1" gives text 807 alone, "5"
    /// gives the converted level followed by text 808.
    /// </summary>
    public static string GetTaskString(TASK_INFO task) => Readable(() => (TASK_TYPE)task.task_type switch
    {
        TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD =>
            int.Parse(task.task_param) is var level && level == 1 ? Game.Text("807") : $"{ConvertLevel(level)} {Game.Text("808")}",
        TASK_TYPE.TASK_TYPE_RESEARCH => ResearchLevel(task),
        _ => TroopTask(task),
    });

    /// <summary>The same with the name of the building, for guild mates.</summary>
    public static string GetTaskDetailString(TASK_INFO task) => Readable(() =>
    {
        switch ((TASK_TYPE)task.task_type)
        {
            case TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD:
                int level = int.Parse(task.task_param);
                string name = Game.Text(ScriptManager.GetBuilding((int)task.task_value, 1)?.Text("name_code") ?? "");
                return level == 1 ? $"{name} {Game.Text("807")}" : $"{ConvertLevel(level)} {name} {Game.Text("808")}";
            case TASK_TYPE.TASK_TYPE_RESEARCH:
                return $"{ResearchLevel(task)} {Game.Text("808")}";
            default:
                return TroopTask(task);
        }
    });

    static string ResearchLevel(TASK_INFO task) =>
        $"{ConvertLevel(task.task_value)} {Game.Text(ScriptManager.GetResearch((int)task.task_slot, (int)task.task_value)?.Text("name_code") ?? "")}";

    static string TroopTask(TASK_INFO task) => (TASK_TYPE)task.task_type switch
    {
        TASK_TYPE.TASK_TYPE_TRAINING_TROOPS =>
            $"{Game.Text(ScriptManager.GetUnit((int)task.task_slot)?.Text("name_code") ?? "")} {ConvertCommaNumber((long)task.task_value)}",
        TASK_TYPE.TASK_TYPE_HEAL_TROOPS => $"{ConvertCommaNumber(WoundedIn(task.task_param))} {Game.Text("811")}",
        _ => "",
    };

    /// <summary>The parameter lists pairs of a troop code and its amount.</summary>
    static long WoundedIn(string param)
    {
        using var json = JsonDocument.Parse(param);
        // [[101,20],[102,5]] gives 25. Each amount must fit an int, but the sum is a long, so many
        // large amounts can be added.
        return json.RootElement.EnumerateArray().Sum(static pair => (long)pair[1].GetInt32());
    }

    /// <summary>
    /// Takes a function, not a finished string, because the parsing must happen inside the try. The
    /// listed exceptions are those that number and JSON parsing raise on bad text, a wrong kind of
    /// value or a pair that is too short.
    /// </summary>
    static string Readable(Func<string> text)
    {
        try { return text(); }
        catch (Exception e) when (e is FormatException or OverflowException or JsonException or InvalidOperationException or IndexOutOfRangeException)
        {
            Log.Once("a task has a parameter that cannot be read");
            return "";
        }
    }
}
