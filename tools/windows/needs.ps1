# The beginning of play.ps1 and test.ps1. Windows PowerShell 5.1 runs these scripts, and would misread letters outside ASCII.

$root = Split-Path (Split-Path $PSScriptRoot)
Set-Location -LiteralPath $root

# A terminal that was opened before .NET was installed doesn't find it, and a 32-bit .NET without an SDK may come first.
$dotnet = @($env:PATH -split ';') + "$env:ProgramW6432\dotnet" |
    Where-Object { $_ -and (Test-Path "$_/sdk/[1-9][0-9]*" -ErrorAction Ignore) } |
    Select-Object -First 1
if ($dotnet) {
    $env:PATH = "$dotnet;$env:PATH"
    $env:DOTNET_ROOT = $dotnet
}

function Assert-Sdk {
    if ((Get-Command dotnet -ErrorAction Ignore) -and ((dotnet --list-sdks) -match '^[1-9][0-9]\.')) { return }
    Write-Host 'Strikora needs the .NET SDK 10 or newer: see https://dotnet.microsoft.com/download'
    exit 1
}
