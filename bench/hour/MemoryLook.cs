using Engine;
using Tavrin;

namespace Bench;

/// <summary>What is in memory after everything unused was collected.</summary>
/// <param name="Managed">Megabytes in use.</param>
/// <param name="Native">Megabytes of the process beside the managed heap: textures, where the driver draws by itself, and libraries.</param>
internal sealed record MemoryLook(int Minute, double Managed, double Native, int Textures, int Components, int Listeners)
{
    private const double MB = 1 << 20;

    public static MemoryLook Take(int minute, Stage stage, GlCanvas canvas)
    {
        for (int i = 0; i < 2; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        return new(minute, GC.GetTotalMemory(true) / MB, (process.WorkingSet64 - GC.GetGCMemoryInfo().TotalCommittedBytes) / MB, canvas.Textures,
            stage.FindAll<Component>(true).Count, EventManager.instance!.Listeners);
    }
}
