@echo off
rem Starts the game, after building what has changed.
cd /d "%~dp0"
where dotnet >nul 2>nul || (echo Strikora needs the .NET SDK 10 or newer: see https://dotnet.microsoft.com/download & exit /b 1)
dotnet build src\Game -c Release -v q -nologo "-clp:ErrorsOnly;NoSummary" || exit /b 1
dotnet src\Game\bin\Release\net10.0\Strikora.dll %*
